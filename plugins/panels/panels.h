/*
 * Declares the functions that make the panels, along with the lists of schedules that belong to
 * each page from 3 to 8. A panel function takes nothing and returns a description with its fill
 * function inside, so calling one reads no client data. The lists are inline constants, which lets
 * several source files include them and share one object. A schedule may belong to more than one
 * page.
 */
#pragma once

#include "plugins/engine/page_run.h"

// The panels of Form 11, each where 1999-00 has it; those that only 2000-01 has stand where that form has them.

namespace scanned {

/// The client's reference at the head of a page.
inline Item Reference(int x, int y) { return Note("REF_NO", x, y, 70); }

// The schedules of the pages in 1999-00.
inline const std::vector kSchedulesOfPage3{Schedule::Distributions, Schedule::Covenant,  Schedule::PatentRoyalties,
                                           Schedule::IrishTaxed,    Schedule::Annuities, Schedule::UntaxedInState,
                                           Schedule::LandProperty};
// The panels in employments.cpp refer to three of these: other income, expenses and employments.
inline const std::vector kSchedulesOfPage4{Schedule::OtherIncome, Schedule::BIK, Schedule::ExpensesInEmployment,
                                           Schedule::Employments};
// These are the three schedules to which the panels in income_abroad.cpp refer, so a new reference
// there has to be matched here.
inline const std::vector kSchedulesOfPage5{Schedule::RentsToNonResidents, Schedule::ForeignIncome, Schedule::GB_NI};
// BIK is here as well as on page 4, because a loan from an employer makes the loan panels refer to
// it.
inline const std::vector kSchedulesOfPage6{
    Schedule::BIK,          Schedule::InterestPaidInFull, Schedule::RetirementAnnuities,
    Schedule::ArtistExempt, Schedule::OtherCharges,       Schedule::DeedsOfCovenant};
// AllowancesSummary is in this list and in that of page 8.
inline const std::vector kSchedulesOfPage7{Schedule::BESFilm,
                                           Schedule::PHI,
                                           Schedule::SchoolsGifts,
                                           Schedule::ThirdLevelGifts,
                                           Schedule::PrivateColleges,
                                           Schedule::AllowancesSummary,
                                           Schedule::DependentRelatives,
                                           Schedule::ChildAllowances};
// Employments is repeated from page 4, so a search for the page of a schedule can have two
// answers.
inline const std::vector kSchedulesOfPage8{Schedule::CGT, Schedule::Employments, Schedule::HomeAlarms,
                                           Schedule::AllowancesSummary};

// first_page.cpp
Panel Taxpayer();
Panel Declaration();
// Shows the practice's details, from the same table that Taxpayer reads when the form is not
// returned to the client.
Panel Agent();

// trades.cpp
Panel Trades();
Panel SecondTrade();
Panel WithholdingTax();
Panel DevelopmentLand();

// rents.cpp
Panel Fees();
Panel Rents();
Panel RentalAllowances();

// interest.cpp
Panel UntaxedInterest();
// Also holds question 8, on special savings accounts.
Panel DepositInterest();
// Also covers annuities, in years that ask for them.
Panel LoanStocks();

// settlements.cpp
Panel PatentRoyalties();
Panel Settlements();
Panel Distributions();

// employments.cpp
Panel Employments();
Panel LumpSums();
Panel EmploymentExpenses();
// Its amounts come from StoreOtherIncome in figures.h.
Panel OtherIncome();

// benefits.cpp
Panel Benefits();
Panel Cars();
Panel PreferentialLoans();
Panel ShareOptions();

// income_abroad.cpp
Panel UkDistributions();
Panel UkPensions();
Panel OtherUkIncome();
Panel ForeignIncomeWithIrishTax();
Panel OtherForeignIncome();
// Its fill function raises the foreign schedule for offshore funds too, so OffshoreFunds relies on
// this panel being filled for the same client.
Panel AccountsAbroad();
Panel OffshoreFunds();
Panel RentsToNonResidents();

// charges.cpp
Panel Covenants();
Panel Charges();
Panel Artists();

// retirement_annuities.cpp
Panel RetirementAnnuities();

// loans.cpp
Panel HomeLoans();
// Takes loans from the same table as HomeLoans, with a row test of its own.
Panel InvestmentLoans();

// status.cpp
Panel Status();
Panel EndOfMarriage();
Panel Ages();
Panel BlindPersons();

// dependants.cpp
Panel HomeCarer();
Panel DependentRelatives();
Panel Children();
Panel Housekeeper();

// reliefs.cpp
Panel MedicalExpenses();
Panel MedicalInsurance();
Panel PermanentHealthInsurance();
Panel BesAndFilm();
Panel FeesAndGifts();
Panel OtherAllowances();

// questions.cpp
Panel PayeAllowance();
Panel Directorships();
Panel Farming();
Panel UnemploymentAssistance();
Panel PrsiExemption();
Panel Residence();
Panel MedicalCard();

// capital_gains.cpp
Panel Disposals();
Panel Acquisitions();
Panel SelfAssessment();

}  // namespace scanned
