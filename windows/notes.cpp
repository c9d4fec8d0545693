/*
 * Shows fixed explanations as messages and decides how often each one comes. Three go through
 * ShowOnce, which remembers their titles until the program ends; the car note remembers its last
 * figures, and the farm note comes at each call.
 */
#include "windows/notes.h"

#include "platform/forms/messages.h"

namespace {

/// Who has read it needs it no more while the program runs.
void ShowOnce(const QString& text, const QString& title) {
  // The title alone is the key, so two notes under one title would count as the same.
  static QSet<QString> shown;
  if (shown.contains(title)) return;
  // Recorded before the message opens, so that a call made while it is on the screen doesn't show
  // it again.
  shown << title;
  ShowInformation(text, title);
}

}  // namespace

void ShowIrishTaxNote() {
  ShowOnce(
      "Enter interest that was received after tax was deducted from it: Irish deposit and loan stock interest, and "
      "interest from other EU countries.\n\nIrish interest that was paid in full belongs under Case III Untaxed Irish "
      "Income.",
      "EU and Irish taxed interest");
}

void ShowForeignInterestNote() {
  ShowOnce(
      "Enter interest in the currency in which it was paid; the exchange rate of the tax year converts it.\n\nThe "
      "Revenue "
      "also asks for foreign bank accounts that were opened in the year, with the first deposit and the intermediary.",
      "Foreign interest");
}

void ShowBridgingLoanNote() {
  ShowOnce(
      "Interest on a bridging loan qualifies for twelve months from the date the loan was taken out. Enter only the "
      "part "
      "that falls in the selected tax year.",
      "Bridging loans");
}

void showBIK_Note(const QString& privateMileage, const QString& taxYear) {
  static std::pair<QString, QString> shown;
  // Just the last pair is compared: 5000 twice running gives one message, but 5000, 6000 and 5000
  // again give three.
  if (shown == std::pair(privateMileage, taxYear)) return;
  shown = {privateMileage, taxYear};
  ShowInformation(QString("Private mileage entered for %1: %2.\n\nIt is the year's total less the business mileage. "
                          "Driving between home and work counts as private.")
                      .arg(taxYear, privateMileage),
                  "Benefit in kind on a car");
}

void ShowFarmAdjustments() {
  ShowInformation(
      "Farm averaging taxes a full-time farmer on the average profit of three years instead of the profit of the year "
      "itself. Enter the profit or loss of the two earlier years; stock relief and its clawbacks are entered apart.",
      "Farm adjustments");
}
