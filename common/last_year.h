#pragma once

/// The latest tax year with returns. The year after it can be carried into and entered.
inline constexpr int kLastYearOfReturns = 2005;
