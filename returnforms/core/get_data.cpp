/*
 * Keeps the state of the return that is being made: its parameters, the dates of its tax year, its
 * private folder and the queries on its tables. Each ReturnQuery enters itself in a list when it
 * is constructed; OpenReturnData walks that list to fill the queries, and CloseReturnData to empty
 * them. The parameters are settled before the first table is opened, because Open reads them from
 * ReturnParam.
 */
#include "returnforms/core/get_data.h"

#include "common/cgt_functions.h"
#include "common/formats.h"
#include "common/tax_years.h"
#include "common/without_spouse.h"
#include "computation/allowances.h"
#include "platform/files/paths.h"

TF11Param ReturnParam;
QDate ReturnYearStart;
QDate ReturnYearEnd;

namespace {

std::unique_ptr<QTemporaryDir> folder;

/// In the order in which they are opened.
std::vector<ReturnQuery*>& Queries() {
  // Made on first use, so it exists however early a global query registers itself.
  static std::vector<ReturnQuery*> queries;
  return queries;
}

OrvoQueryPtr Open(const QString& table) {
  const TF11Param& param = ReturnParam;
  if (table == "practice" || table == "FeDeDays") return OpenWholeTable(table, param.DataPath);
  // TAXINSP is found through the TI_CODE in GENINFOQuery, which must therefore be open already. It
  // is, as the header defines GENINFOQuery first and the queries open in that order.
  if (table == "geninfo" || table == "TAXINSP") {
    auto query = std::make_unique<TOrvoQuery>(param.DataPath);
    if (table == "geninfo")
      query->SetTable(table, {{"REF_NO", param.RefNo}});
    else
      query->SetTable(table, {{"TI_CODE", GENINFOQuery->FieldByName("TI_CODE")}});
    query->Open();
    return query;
  }
  // From 2005 on the Revenue's figures of the year are kept elsewhere.
  const bool moved = table == "TAX1" && param.TaxYear >= "2005";
  return param.TheClientYear().Open(moved ? "TAXADMIN" : table);
}

/// The summary has no columns of their own for them where it adds up by class of asset.
void TakeOffSpousesAssets() {
  Row summary = CGT_SUMQuery->Current();
  // A summary that the user overrides stays as it was typed.
  if (!DISPOSALQuery || CGT_SUMQuery->RecordCount() == 0 || summary.Logical("OVERRIDE")) return;
  SetCgtClasses(summary, ReturnParam.DataPath, DISPOSALQuery);
  CGT_SUMQuery->Keep({summary});
}

}  // namespace

ReturnQuery::ReturnQuery(const char* table, int TMenuRec::*section) : table_(table), section_(section) {
  Queries().push_back(this);
}

bool ReturnQuery::IsNeeded() const { return !section_ || ReturnParam.MenuFlags.*section_ != 0; }

void OpenReturnData(const TF11Param& param) {
  ReturnParam = param;
  ReturnParam.IsWithoutSpouse = !HasSpouse(param.MarStat, param.DataPath);
  if (ReturnParam.IsWithoutSpouse) ReturnParam.MarStat = WithoutSpouse(param.MarStat);
  RosOutputMode = param.OutputMode == ReturnOutput::Ros;
  folder = std::make_unique<QTemporaryDir>(Paths::WorkFolder() + "/return-XXXXXX");
  if (!folder->isValid()) {
    throw std::runtime_error("No folder for the return could be made: " + folder->errorString().toStdString());
  }
  TTaxYearTable years;
  Init_TaxYears(param.DataPath, param.TaxYear, years);
  ReturnYearStart = years.Selected().START_DATE;
  ReturnYearEnd = years.Selected().END_DATE;
  int opened = 0;
  for (ReturnQuery* query : Queries()) {
    // The cast assigns only the pointer and leaves the table's name and section alone. A section
    // that isn't needed becomes null, so nothing of an earlier return lingers.
    static_cast<OrvoQueryPtr&>(*query) = query->IsNeeded() ? Open(query->table_) : nullptr;
    if (++opened % 10 == 0 && param.ProgressBar) param.ProgressBar(ReturnProgress::Step);
  }
  // A former carry could leave a second summary of the rents, which no window shows.
  if (C5CAPALLQuery && C5CAPALLQuery->RecordCount() > 1) C5CAPALLQuery->Keep({C5CAPALLQuery->Current()});
  if (CGT_SUMQuery) GoToCgtSummary(CGT_SUMQuery->Rows());
  if (param.TaxYear >= "2005" && ReturnParam.IsWithoutSpouse) TakeOffSpousesAssets();
}

void CloseReturnData() {
  // The queries stay registered and can be filled again for the next return.
  for (ReturnQuery* query : Queries()) query->reset();
  folder.reset();
  RosOutputMode = false;
  ReturnParam = {};
}

QString ReturnFile(const QString& name) { return folder->filePath(name); }
