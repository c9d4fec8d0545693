#pragma once

/// The colours of our documents, by their place in the table that a document begins with.
enum Colour { kBlack, kBand, kWhite, kRule, kTint, kGrey };
inline constexpr char kColours[] =
    "{\\colortbl;\\red24\\green78\\blue92;\\red255\\green255\\blue255;\\red150\\green176\\blue184;"
    "\\red236\\green243\\blue245;\\red92\\green104\\blue108;}";
