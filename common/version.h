#pragma once

/// The program's version, as the about box and every report print it.
inline constexpr char kVersion[] = "10.0.0.11";
