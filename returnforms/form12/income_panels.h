#pragma once

#include "common/row_lists.h"
#include "returnforms/core/figures.h"

// Income as Form 12 and Form 12D ask for it: the panels that Form 11 hasn't, or has in another shape.

/// Up to 2004 these forms have amounts to the cent, and "None" for nothing. The boxes that begin with one of the fields
/// keep their whole euro.
BoxPanel InCents(const BoxPanel& panel, const QString& butFields = {});
BoxPanels InCents(const BoxPanels& panels);

/// Page 1 up to 2004.
BoxPanels WhoReturnsToWhom(const std::vector<Box>& furtherAddresses = {});
/// The address stands twice in the merge data of that page.
inline constexpr char kAddressesTwice[] = "ADDRESS ADDRESS2 ADDRESS3 ADDRESS4 ADDRESS ADDRESS2 ADDRESS3 ADDRESS4 ";

// These forms have no boxes for pay from the public sector or the early farm retirement pension, so they stand here.
BoxPanel PayeEmployments();
BoxPanel PayePensions();
/// Each person's own, of those that pass. The last place only says that there are more.
BoxPanel Directorships(const QString& heading, int places, const RowTest& passes);
/// With the dates of a benefit.
BoxPanel SocialWelfareWithDates();
BoxPanel LumpSumsWithEmployer();
BoxPanel WithholdingTax();

/// In 2003.
BoxPanel ShareOptionsWithRelevantTax();

BoxPanel RentsAndRooms();
/// In 2004.
BoxPanel RentalAllowancesOfEmployees();
BoxPanel DepositInterest();
BoxPanel LoanStock();

BoxPanel CrossBorderRelief();
/// Form 12D of 2003 has fields of its own for it, and spells the benefits right.
BoxPanel IncomeNotShownElsewhere(const char* self = "TH16", const char* spouse = "TH17",
                                 const char* nameOfBenefits = "BIK Foregin Employment,");
