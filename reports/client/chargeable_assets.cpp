// Chargeable assets that the client sold and acquired within the tax year.
#include "common/orvo_query.h"
#include "reports/frame/schedule_report.h"

namespace {
/// The descriptions of the asset classes; class 1 is the first.
QStringList GetAssetClassificationDescs() {
  QStringList descriptions;
  const auto classes = OpenWholeTable("ACLASS", session.DBConnectStr);
  // The position in the list stands for the class number, so the order in which the table is read
  // matters.
  for (; !classes->Eof(); classes->Next()) descriptions << classes->FieldByName("DESC").Text();
  return descriptions;
}

// Makes two lists from DISPOSAL, one by date of disposal and one by date of acquisition. An asset
// bought and sold within the year appears in both, and either list alone is enough for a report.
void PrintChargeableAssets() {
  const QStringList classes = GetAssetClassificationDescs();
  const QDate start = TextToDate(YearOfReport().startText), end = TextToDate(YearOfReport().endText);
  const auto inYear = [&](const char* column) {
    return ReportRows("DISPOSAL", [&](const Row& row) {
      const QDate date = row.Date(column);
      // Both the first and the last day of the year count. A row without a valid date is left out.
      return date.isValid() && date >= start && date <= end;
    });
  };
  const std::vector<Row> sold = inYear("DAT_DIS"), acquired = inYear("DAT_ACQ");
  if (sold.empty() && acquired.empty()) return TFRMREPORTLAYOUT::TellNoData();

  std::vector<ReportColumn> columns = {{"Description", "DESC"},
                                       {"No Of\nShares", "NOOFSH", "#"},
                                       {"Owned\nBy", "SELF"},
                                       {"Date of\nAcquisition", "DAT_ACQ"},
                                       {"Market Value\nOr Cost", "CA_VALUE", "0.00"}};
  TFRMREPORTLAYOUT report("Chargeable Assets", {.schedule = "Schedule 11.22", .landscape = true});
  if (!sold.empty()) {
    // The sale sheet works on a copy with five more columns, because the list of acquisitions
    // below still needs the original five.
    std::vector<ReportColumn> ofSale = columns;
    ofSale.insert(ofSale.end(), {{"Indexed\nCost", "INDXC", "0.00"},
                                 {"Date of\nDisposal", "DAT_DIS"},
                                 {"Amount of\nProceeds", "CONSID", "0.00"},
                                 {"Capital\nLoss", "CY_LOSS", "0.00"},
                                 {"Capital\nGain", "AMOUNT", "0.00"}});
    report.Title("Chargeable Assets Sold");
    ScheduleSheet sheet(report, ofSale);
    for (const Row& row : sold) {
      sheet.Print(row);
      // Classes count from 1 and the list from 0, so class 1 reads entry 0. For a number outside
      // the list value() returns an empty string, where indexing would fail: class 0 asks for
      // entry -1 and prints no description.
      const QString description = classes.value(row.Integer("ACLASS") - 1);
      // Spans the full width of the sale sheet, ten columns, and follows any later change to them.
      report.Child({{"Asset Classification: " + description, int(ofSale.size())}});
    }
  }
  if (!acquired.empty()) {
    report.Title("Chargeable Assets Acquired");
    ScheduleSheet sheet(report, columns);
    for (const Row& row : acquired) sheet.Print(row);
  }
  report.Show();
}

const ReportClass kClass("TfrmRepChargeableAssets", PrintChargeableAssets);
}  // namespace
