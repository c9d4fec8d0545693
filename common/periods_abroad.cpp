/*
 * Finds the periods that lack a client by walking each deduction and the periods with its RECID.
 * The search fills in client and year only in copies of the rows; claiming runs the same search
 * and then writes those two columns to the table.
 */
#include "common/periods_abroad.h"

#include "platform/tables/table_file.h"
#include "platform/tables/view.h"

std::map<int, Row> LoosePeriodsAbroad(Database& database, const std::optional<QString>& refNo) {
  for (const char* table : {"FE_DED", "FEDEDAYS"}) {
    if (!database.Has(table) || database.ColumnsOf(table)->Find("RECID") < 0) return {};
  }
  std::map<int, Row> loose;
  View deductions(database.shared_from_this(), "FE_DED"), periods(database.shared_from_this(), "FEDEDAYS");
  if (refNo) deductions.Restrict({{"REF_NO", *refNo}});
  deductions.Open();
  periods.SetMaster(&deductions, {"RECID"});
  for (periods.Open(); !deductions.Eof(); deductions.Next()) {
    for (periods.First(); !periods.Eof(); periods.Next()) {
      // A period without RECID is passed over, as it could match a deduction that has none either.
      if (!periods.IsEmpty("REF_NO") || periods.IsEmpty("RECID")) continue;
      Row period = periods.Current();
      for (const char* column : {"REF_NO", "YEAR"}) period.Set(column, deductions.Get(column));
      // The first deduction wins: if two share a RECID, emplace keeps the entry made for the
      // earlier one.
      loose.emplace(periods.Record(), std::move(period));
    }
  }
  return loose;
}

void ClaimLoosePeriodsAbroad(Database& database, const std::optional<QString>& refNo) {
  for (const auto& [record, period] : LoosePeriodsAbroad(database, refNo)) {
    const Columns& columns = *period.TheColumns();
    database.File("FEDEDAYS")->Change(record, period, {columns.At("REF_NO"), columns.At("YEAR")});
  }
}
