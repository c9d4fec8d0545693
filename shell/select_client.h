#pragma once

#include "shell/client_picker.h"

/// Picks the client and tax year to work on and opens them.
class TfrmSelectAClient : public ClientPicker {
 public:
  TfrmSelectAClient();

 protected:
  bool Take(const ClientChoice& choice) override;
};

/// Picks another client, business and year for a window that needs one; session.QuickSelectRefNo is "" when
/// none was picked.
class TFrmQuickSelect : public ClientPicker {
 public:
  TFrmQuickSelect();

 protected:
  bool Take(const ClientChoice& choice) override;
};
