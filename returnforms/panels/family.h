#pragma once

#include "returnforms/core/figures.h"

// Marital status, and the people whom a couple cares for, as the returns up to 2003 ask for them.

BoxPanel MaritalStatusAndSpouse();
/// Age, directorships and PRSI, from 2002 on.
BoxPanel PersonalDetails();
BoxPanel Circumstances();
BoxPanel HomeCarerClaim();
BoxPanel Blindness();
BoxPanel DependentRelatives();
BoxPanel ChildCredits();
/// Up to three children, when one of those credits is claimed.
BoxPanel ChildrenClaimedFor();
/// Somebody employed to look after an incapacitated person.
BoxPanel EmployedCarer();

/// A married couple who are assessed as single persons count as single. No for somebody who lives abroad.
BoxFigure HasMaritalStatus(const QStringList& statuses);
/// Whether the return asks for the particulars of a spouse.
bool NamesSpouse();
bool ClaimsChildCredit();
/// Why the person pays no PRSI; "" where that is no more than a letter.
QString GetPrsiExemptionType(Who who);
