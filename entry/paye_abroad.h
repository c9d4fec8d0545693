#pragma once

// Employments abroad earn the PAYE allowance, as those at home do: what somebody was paid for which he claims it
// (PALL), up to the year's allowance, unless MAR_STAT says that he doesn't get it. Both work it out of the selected
// client's rows and rates on file, and write the client's and the spouse's into the MAR_STAT row.

/// UKALL_S and UKALL_SP.
void StoreUkPayeAllowances();
/// OCALL_S and OCALL_SP.
void StoreForeignPayeAllowances();
