#pragma once

#include "business/allowances/claims.h"
#include "business/business_entry.h"

// What the windows of the registers share.

/// The radio buttons for CPDISPOSAL.
Field DisposalChoice();
/// DISPOSED follows them.
void FollowDisposalChoice(Row& asset);

/// "This disposal does not fall within the Current Accounting Year", when that is so.
std::optional<Fault> CheckDateOfDisposal(const Row& asset, const char* column, const AccountingYear& year);

/// Asks whether a balancing charge is to come off the cost of a replacement, and if so takes it off the asset. Vehicles
/// have a reminder of their own.
enum class RollOverOf { Plant, Vehicle };
void AskAboutRollOver(Row& asset, RollOverOf kind);

/// These rates of wear and tear, followed by those that the practice has defined.
Items WithPracticeRates(Items rates, const std::shared_ptr<Database>& database);
