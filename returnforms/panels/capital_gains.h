#pragma once

#include "common/cgt_functions.h"
#include "returnforms/core/figures.h"

// Capital gains. Up to 2004 the figures are worked out from the assets; from 2005 on they are those of the year's
// summary, which the user may have changed.

/// By kind of asset, for the couple.
BoxPanel Disposals();
BoxPanel ConnectedParties();
BoxPanel CapitalGainsReliefs();
/// Gains, losses and exemption from 2004 on, with foreign life policies apart.
BoxPanel GainsAndLosses();
// The net gains of each part of the year by rate, after the annual exemption, from 2003 on
BoxPanel GainsOfInitialPeriod();
BoxPanel GainsOfLaterPeriod();
BoxPanel CapitalGainsRefund();

/// A figure of common/cgt_functions.h for the return's disposals.
BoxFigure OfDisposals(double (*figure)(RowsRef, const QString& who));
double CalcCgtExemptionUsed(Who who);

inline constexpr char kGainsAndTax[] = "Self: gains|Self: tax|Spouse: gains|Spouse: tax";
/// A line under these columns; the four fields are in their order, with blanks between them.
Box GainsAndTax(const QString& caption, const QString& fields, const BoxFigure& gains, const BoxFigure& tax);
