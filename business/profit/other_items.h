#pragma once

/// Lets the user list what one of the five amounts called "Other" is made of, and answers the sum. `source` is its
/// number in AP_OTHER. Nothing when the list could not be opened.
std::optional<double> ShowApOther(int source);
