#pragma once

#include "platform/tables/row.h"

// Loans, P_BRIDGE.
/// Bridging loans too.
bool IsHomeLoan(const Row& row);
bool IsMortgage(const Row& row);
bool IsBridgingLoan(const Row& row);
/// To buy into a private company or a partnership.
bool IsBusinessInvestmentLoan(const Row& row);
/// The lender has given the relief, as lenders do from 2002. Such interest isn't claimed again.
bool IsRelievedAtSource(const Row& row, int year);
bool IsEmployersLoan(const Row& row);
/// An employer's loan that is entered among the benefits in kind too, as it was up to 2004, and relieved from there.
bool IsAmongBenefits(const Row& row, int year);
/// Also of an employer's loans, P_PRE_LO.
bool IsOfFirstTimeBuyer(const Row& row);

// Annuity contracts, P_RETIR.
bool IsPrsaContract(const Row& row);
bool IsAnnuityContract(const Row& row);
bool IsForDependants(const Row& row);
/// The premium, with what earlier years left of its relief and what was paid in the next one.
double AnnuityToRelieve(const Row& row);

// Pension contributions, SSUP_ANN.
/// Paid into a scheme abroad by somebody who has moved here.
bool IsMigrantMember(const Row& row);
/// No part of the pay on file, so no further relief is due.
bool IsDeductedByEmployer(const Row& row);

/// From this year on what an employer pays into a PRSA is taxed as a benefit in kind, and so relieved.
inline constexpr int kFirstYearOfTaxedPrsas = 2003;
/// The amounts of a PRSA (PRSA) or a pension that its total claims relief on.
double SumOfPrsaParts(const Row& row);
/// What relief is claimed on, also of a PRSA: the total, which may be typed, but no less than its parts.
double PrsaToRelieve(const Row& row, int year);

// Medical insurance, PMEDICAL.
/// From this year on the insurer has relieved what the person pays, but not what the employer pays.
inline constexpr int kFirstYearOfRelievedInsurance = 2002;
/// Paid by the person and by the employer.
double MedicalPremiums(const Row& row);

// Gifts to approved bodies, GIFTS.
/// By its type. Tables of older releases have a tick instead, which no window shows.
bool IsGiftToSportsBody(const Row& row);

// Investments, P_EXPAND.
bool IsFilmInvestment(const Row& row);
bool IsBesInvestment(const Row& row);
/// What relief is claimed on: the year's amount and what earlier years left unused.
double InvestedAndUnused(const Row& row);

// Other allowances, ALLOWANC.
bool IsSeafarerAllowance(const Row& row);
bool IsNewSharesRelief(const Row& row);
bool IsOtherAllowance(const Row& row);
bool IsOtherCredit(const Row& row);

// Deeds of covenant, P_COVE.
bool IsUnrelievedCovenant(const Row& row);
bool IsRelievedCovenantToUniversity(const Row& row);

// Dependent relatives, P_DREL_M.
/// Old, incapacitated or living nearby: one for whom a home carer can claim.
bool IsClaimedByCarer(const Row& row);

// Other outgoings, P_OTH_OU.
bool IsPaidAfterTax(const Row& row);

// Trade union subscriptions, TRADEU.
/// The payroll hasn't relieved them.
bool IsSubscriptionToRelieve(const Row& row);
