/*
 * Asks for the net profit per accounts of the selected business and keeps it in AP_PROFI, where
 * the profit computation finds its starting figure.
 */
#include "business/business.h"
#include "business/dialogs.h"
#include "common/session.h"
#include "platform/forms/action_class.h"
#include "windows/scope.h"

static constexpr const char* kClassName = "TfrmAp_NetProfitSetup";

static const ActionClass kClass(kClassName, [] {
  RequireSelection(Scope::Business);
  const auto profit = Business::Selected().Open("AP_PROFI");
  if (!session.DBReadOnly) profit->Edit();
  EditInDialog(kClassName, "Adjusted Profit - Net Profit Setup", *profit,
               {fields::Edit("P_PER_AC", "Net Profit Per Accounts:")});
  // With a read-only database Edit was skipped, so there is nothing to post.
  if (profit->IsChanging()) profit->Post();
});
