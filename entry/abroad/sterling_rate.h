#pragma once

#include "windows/data_entry.h"

// Income from the United Kingdom is entered in sterling. STERLING holds the client's rate for each tax year: an amount
// divided by it is in the year's currency. The window that asks for it opens beside the entry windows.

/// The client's Irish rate on British distributions. There is none from 1999-00.
double EffectiveIrishRate();

/// What the status bar says while the window of British distributions is in front.
QString EffectiveRateStatus();

/// Opens the small window with the rate in front of an entry window.
void ShowRatePanel(bool inAutoMode);

/// An entry window for British income.
class SterlingEntry : public TfrmDataEntry {
 protected:
  using TfrmDataEntry::TfrmDataEntry;
  void FormActivate() override;
  void FormDeactivate() override;
};
