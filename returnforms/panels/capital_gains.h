#pragma once

#include "returnforms/core/figures.h"

// Capital gains. Up to 2004 the figures are worked out from the assets; from 2005 on they are those of the year's
// summary, which the user may have changed.

/// By kind of asset, for the couple.
BoxPanel Disposals();
/// The same in one line of words.
BoxPanel KindsOfAssets();
BoxPanel ConnectedParties();
BoxPanel CapitalGainsReliefs();
/// Gains, losses and exemption up to 2003.
BoxPanel GainsAndLossesClaimed();
/// The net gains by rate up to 2002, after the annual exemption.
BoxPanel GainsOfYear();
/// Up to 2003.
BoxPanel RolledOverGains();
/// Gains, losses and exemption from 2004 on, with foreign life policies apart.
BoxPanel GainsAndLosses();
// The net gains of each part of the year by rate, after the annual exemption, from 2003 on
BoxPanel GainsOfInitialPeriod();
BoxPanel GainsOfLaterPeriod();
BoxPanel CapitalGainsRefund();
