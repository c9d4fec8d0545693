/*
 * Answers what a row says about its disposal, using each register's own code for a partial one,
 * and does the arithmetic of balancing allowances and charges. A partly disposed asset counts as
 * both held and disposed of, so StillHeld and Disposed overlap.
 */
#include "business/allowances/registers.h"

bool AssetRegister::IsPartlyDisposed(const Row& asset) const {
  return IsDisposed(asset) && asset.Integer("CPDISPOSAL") == partialCode;
}

bool AssetRegister::IsStillHeld(const Row& asset) const { return !IsDisposed(asset) || IsPartlyDisposed(asset); }

std::vector<Row> AssetRegister::StillHeld(const Business& business) const {
  return RowsWith(Assets(business), [this](const Row& asset) { return IsStillHeld(asset); });
}

std::vector<Row> AssetRegister::Disposed(const Business& business) const {
  return RowsWith(Assets(business), IsDisposed);
}

double SumOfSets(const Row& vehicle, const QString& column) {
  double sum = 0;
  for (int set = 1; set <= kDisposalSets; ++set) sum += vehicle.Number(column + QString::number(set));
  return sum;
}

std::array<Value, 2> PracticeRates(const std::shared_ptr<Database>& database) {
  View rates(database, "MEMRATE");
  rates.Open();
  return {rates.Get("M_X_RATE"), rates.Get("M_Y_RATE")};
}

// Proceeds of 300 against 400 left give an allowance of 100. Proceeds of 700 exceed it by 300, but
// with 250 of allowances given the charge is 250.
Balance BalanceOf(double proceeds, double valueLeft, double allowancesGiven) {
  return {std::max(valueLeft - proceeds, 0.0), std::max(std::min(proceeds - valueLeft, allowancesGiven), 0.0)};
}

void SetToZero(Row& asset, const QStringList& columns) {
  for (const QString& column : columns) asset.Set(column, 0);
}
