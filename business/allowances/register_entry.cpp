/*
 * Holds the steps that the entry windows for assets share when a disposal is recorded. The choice
 * in CPDISPOSAL sets DISPOSED, the date is checked against the accounting year, and a balancing
 * charge may be rolled over. These functions change the row they are given and leave saving it to
 * the caller.
 */
#include "business/allowances/register_entry.h"

#include "common/numbers.h"
#include "common/session.h"
#include "platform/forms/messages.h"

Field DisposalChoice() {
  return fields::Choice("CPDISPOSAL", "Disposed/Partially Disposed in Current Year",
                        {{"No", NoDisposal}, {"Complete", CompleteDisposal}, {"Partial", PartialDisposal}});
}

// Complete and partial disposals both give "Y"; only CPDISPOSAL tells them apart.
void FollowDisposalChoice(Row& asset) { asset.Set("DISPOSED", asset.Integer("CPDISPOSAL") == NoDisposal ? "N" : "Y"); }

std::optional<Fault> CheckDateOfDisposal(const Row& asset, const char* column, const AccountingYear& year) {
  if (year.Holds(asset.Date(column))) return {};
  return Fault{QString("This disposal does not fall within the Current Accounting Year\nAccounting Period is %1 to %2")
                   .arg(DateToText(year.start), DateToText(year.end)),
               column};
}

// ROLL_OVER is reset before the early return, so an earlier "Y" can't outlive a charge that has
// gone. The charge is rounded first: 0.004 counts as none and raises no question. If the user
// declines, BAL_CHG stays as it was.
void AskAboutRollOver(Row& asset, RollOverOf kind) {
  const double charge = RoundHalfUp(asset.Number("BAL_CHG"), 2);
  asset.Set("ROLL_OVER", "N");
  if (charge == 0 || (kind == RollOverOf::Plant && !IsPlant(asset))) return;

  const QString amount = session.CurrentCurrency.CurrencySymbol.trimmed() + NumberToText(charge);
  if (!AskYesNo("A Balancing Charge of " + amount + " exists on this Asset\n" +
                "Do you wish to claim Roll Over on a Replacement Asset (Y/N)  ")) {
    return ShowMessage("WARNING:  The Balancing Charge on this Asset has now been set\nto " + amount + ".\n" +
                       "This amount may NOT be offset against the Cost of the\nReplacement Asset.");
  }
  const QString reminder =
      kind == RollOverOf::Plant
          ? "Remember to adjust the Cost of the Replacement Asset by\nthe"
          : "Remember to enter the Adjusted Cost of the\nReplacement Asset as the Original Cost less\nthis";
  ShowMessage("WARNING:  " + reminder + " Balancing Charge of " + amount + ".\n" +
              "Note that the Balancing Charge on this asset is now set\nto zero.");
  asset.Set("BAL_CHG", 0);
  asset.Set("ROLL_OVER", "Y");
}

Items WithPracticeRates(Items rates, const std::shared_ptr<Database>& database) {
  for (const Value& rate : PracticeRates(database)) {
    // A rate the practice hasn't defined reads as 0 and would make a useless choice.
    if (rate.Number() != 0) rates.push_back({rate.Text(), rate});
  }
  return rates;
}
