#pragma once

#include "business/allowances/claims.h"
#include "business/business_report.h"

// What the reports on the four registers share.

inline constexpr const char* kNoDataForClient = "No Data on File for Client. Press any key to continue.";

inline const ReportColumn kAssetReference = {"Reference", "FILE_REF"};
inline const ReportColumn kAssetDescription = {"Description", "DESCRIPT"};

inline bool ClaimsRollOver(const Row& asset) { return asset.Text("ROLL_OVER") == "Y"; }

/// What a disposal is about: a figure of the whole asset, or of the part that was sold.
Shown WholeOrPart(const AssetRegister& assets, Shown whole, Shown part);
/// The assets still held at their cost, without what was sold of them.
void PrintFixedAssetRegister(const AssetRegister& assets, const QString& title);
/// A summary of a few amounts, and what they come to.
void PrintNetClaims(const QString& title, const std::vector<std::pair<QString, double>>& lines, double total);

/// Of a vehicle that was sold in part: that part's COSTP, WDVP or A_PROCDSP. Restricted cars have them set by set.
double OfPartSold(const Row& vehicle, const QString& column);

/// The months of the selected business's accounting period when they are so few that they cut its claims.
std::optional<int> MonthsOfShortPeriod();
/// Says that the claims of such a period were cut down.
void PrintShortPeriodNotice(PrintFlow& report);
