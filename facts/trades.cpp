#include "facts/trades.h"

bool IsArtistsExemption(const Row& row) { return row.Text("SOURCE") == "Artists Exemption"; }
