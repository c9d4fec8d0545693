#pragma once

#include "windows/entry_form.h"

/// What the window for trades and partnerships shows.
extern const EntrySpec kTradeSpec;
/// The page on the year before, which stands for %1 in its captions.
extern const FieldList kTradeReview;
