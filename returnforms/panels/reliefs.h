#pragma once

#include "returnforms/core/figures.h"

// What a person pays and gets relief for.

/// Maintenance, payments to non-residents and medical insurance, from 2004 on.
BoxPanel OtherPayments();
/// Payments to non-residents, maintenance, covenants and other charges, with the payee.
BoxPanel Charges();
BoxPanel MedicalInsurance();
/// The arguments are the fields for the names of the insurers.
BoxPanel PermanentHealthInsurance(const QString& insurerOfClient = "N3", const QString& insurerOfSpouse = "N55");
/// Up to 2003.
BoxPanel ArtistsAndMedicalInsurance();
BoxPanel InvestmentsAndGifts();
BoxPanel Sportspersons();

/// For carers and housekeepers whom the person employs; those for a relative count as the client's.
double SumEmployedCarerAllowances(Who who);
/// Each course up to the limit of the year.
double SumCollegeFeesAllowed(Who who);
