#pragma once

#include "returnforms/core/figures.h"

// Reliefs and credits as Form 12 and Form 12D ask for them: the panels that Form 11 hasn't, or has in another shape.

/// Up to 2004.
BoxPanel AnnuitiesOfEmployees();

BoxPanel PayeCredit();
/// In 2004 with guide dogs, and only when the credit is claimed.
BoxPanel BlindPersons();
bool IsCertifiedBlind(Who who);
bool KeepsGuideDog(Who who);
/// With the name of an only child.
BoxPanel ChildCreditsAndChild();

/// With the premiums for medical insurance that an employer paid.
BoxPanel HealthInsurances();
Box HealthExpensesRelief();
BoxPanel FeesAndServiceCharges();
/// Up to 2003 significant buildings share their box with trade union subscriptions.
BoxPanel OtherCredits();
BoxPanel BesAndFilms();
/// Page 8 of Form 12 and page 10 of Form 12D, which differ in these boxes of the panel on sportspersons.
BoxPanels ReliefsOf2004(const QString& fieldsOfSportspersons);
/// Fields of that page which no box fills.
inline constexpr char kGainsOfEarlierForms[] = "T38 T39 T40 T41 T42 T43 T44 T45 T48 T49 T50";
