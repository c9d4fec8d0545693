// One thing each that earlier releases left behind.

#include "common/cgt_functions.h"
#include "common/client_year.h"
#include "common/former_rows.h"
#include "platform/files/save.h"
#include "platform/tables/sql.h"
#include "utilities/common/closing_figures.h"
#include "utilities/common/dbf_name.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

void LogPeakUsage(Scan& scan) {
  scan.Try("VEMO", [&] {
    const auto days = Select(scan.TheDatabase(), "SELECT A_DATE, A_COUNT FROM VEMO ORDER BY A_COUNT DESC LIMIT 30");
    for (; !days->Eof(); days->Next()) {
      scan.Finding(DateToText(days->Date("A_DATE")) + ",    " + QString::number(days->Integer("A_COUNT")));
    }
  });
}

void FixStatReturnDates(Scan& scan) {
  scan.Try("STAT", [&] {
    scan.LogLine(R"(Update "STAT" Set DAT2BRET='31.10.2002' where("STAT"."YEAR"='2001' and DAT2BRET='31.01.2003');)");
    ChangeRows(scan.TheDatabase(), "STAT", [](Row& submission) {
      if (submission.Text("YEAR") == "2001" && submission.Date("DAT2BRET") == QDate(2003, 1, 31)) {
        submission.Set("DAT2BRET", QDate(2002, 10, 31));
      }
    });
  });
}

/// The former link to the accounts package also left accounts with a number alone.
void RepairLinkedTrades(Scan& scan) {
  Database& database = scan.TheDatabase();
  scan.TryTogether({"TRADE", "ACCINFO"}, [&] {
    using Key = std::pair<QString, QString>;
    std::map<int, std::set<Key>> clients;  // by the number of their accounts
    ChangeRows(database, "TRADE", [&](Row& trade) {
      MendFormerRow("TRADE", trade);
      clients[trade.Integer("ACCID")].insert({trade.Text("REF_NO"), trade.Text("YEAR")});
    });
    ChangeRows(database, "ACCINFO", [&](Row& accounts) {
      const std::set<Key>& owners = clients[accounts.Integer("ACCID")];
      if (!accounts.IsEmpty("REF_NO") || accounts.Integer("ACCID") <= 0 || owners.size() != 1) return;
      accounts.Set("REF_NO", owners.begin()->first);
      accounts.Set("YEAR", owners.begin()->second);
    });
  });
}

void EmptyEndedSections(Scan& scan) {
  for (const auto& section : EndedSections()) {
    const QString& table = section.first;
    std::set<QString> notes;
    const auto mend = [&](Row& row) { notes.insert(MendFormerRow(table, row)); };
    if (!scan.Try(table, [&] { ChangeRows(scan.TheDatabase(), table, mend); })) continue;
    notes.erase(QString());
    for (const QString& note : notes) scan.Finding(note);
  }
}

/// From 2005 the returns read capital gains from the year's summary alone. Earlier releases left claims on last year's
/// losses out of it, and gave the exemption beside retirement relief.
void SummariseCapitalGains(const ClientYear& client) {
  if (client.Yr1() < 2005) return;
  const OrvoQueryPtr summaries = client.OpenLive("CGT_SUM");
  View& summary = summaries->LiveRows();
  GoToCgtSummary(summary);
  if (!summary.Logical("OVERRIDE")) BuildCgtSummary(client, summary);
}

void CompleteClosingFigures(Scan& scan) {
  std::map<QStringList, ClientYear> toSummarise;  // no others: a large practice would wait for minutes
  const auto summarise = [&](const Row& row) {
    const QString refNo = row.Text("REF_NO"), taxYear = row.Text("YEAR");
    toSummarise[{refNo, taxYear}] = {refNo, taxYear, scan.Folder()};
  };
  const auto complete = [&](const QString& table) {
    int count = 0;
    ChangeRows(scan.TheDatabase(), table, [&](Row& row) {
      const bool wasOpen = WorkOutClosingFigures(table, row);
      count += wasOpen;
      if (table == "DISPOSAL" && (wasOpen || EarlierLossClaimed(row) > 0)) summarise(row);
    });
    if (count > 0)
      scan.Finding(QString("%1 %2 records had lost what they carry forward").arg(ToDBFName(table)).arg(count));
  };
  scan.TryTogether({"TRADE"}, [&] { complete("TRADE"); });
  scan.TryTogether({"DISPOSAL", "CGT_SUM"}, [&] {
    complete("DISPOSAL");
    EachRow(scan.TheDatabase(), "CGT_SUM", [&](const Row& summary) {
      if (HasRetirementRelief(summary, "_S") || HasRetirementRelief(summary, "_SP")) summarise(summary);
    });
    for (const auto& [key, client] : toSummarise) SummariseCapitalGains(client);
  });
}

/// From the preliminary tax that was paid, for clients who have no row of their own. Without a date it is only
/// payable: as an amount paid it would come off the balance.
void RebuildTaxAdmin2005(Database& database) {
  const QString year = "2005";
  std::set<QString> clients;
  EachRow(database, "TAXADMIN", [&](const Row& row) {
    if (row.Text("YEAR") == year) clients.insert(row.Text("REF_NO"));
  });
  EachRow(database, "TAX1", [&](const Row& tax) {
    if (tax.Text("YEAR") != year || !clients.insert(tax.Text("REF_NO")).second) return;
    database.Append("TAXADMIN", {{"REF_NO", tax.Get("REF_NO")},
                                 {"YEAR", year},
                                 {"PRELIM_P", tax.IsEmpty("DATE_PRE") ? 0 : tax.Number("PTAX_PAID")},
                                 {"PRELIM_R", 0},  // no blanks for the next scan to find
                                 {"BAL_AMT", 0},
                                 {"PRE_YEAR", 0},
                                 {"DATE_PRE", tax.Get("DATE_PRE")}});
  });
}

/// A marker file says that an update has been done. True when both were made just now.
bool Once(Scan& scan, const QString& marker, const std::function<bool()>& update = {}) {
  const QString path = scan.PathOf(marker);
  if (QFile::exists(path) || (update && !update())) return false;
  try {
    SaveFile(path, "The database check has made this update.\r\n");
    return true;
  } catch (const std::exception& error) {
    scan.Failed(marker, QString::fromUtf8(error.what()));
    return false;
  }
}

void RunOnceUpdates(Scan& scan) {
  scan.LogLine("Updating Case V Summary.....");
  for (const char* marker : {"C5SUM.DLL", "C5SUMCAP.DLL"}) Once(scan, marker);
  scan.LogLine("Case V Summary Updated.");
  if (Once(scan, "CGT2005.DLL")) scan.LogLine("CGT Updated");
  const auto rebuild = [&] {
    return scan.TryTogether({"TAXADMIN", "TAX1"}, [&] { RebuildTaxAdmin2005(scan.TheDatabase()); });
  };
  if (Once(scan, "PRELIM.DLL", rebuild)) scan.LogLine("Prelim Tax Updated");
}

/// The codes of the new tax offices sort behind "9".
void UpdateTaxInspectors(Scan& scan) {
  Database& database = scan.TheDatabase();
  scan.TryTogether({"TAXINSP", "TAXINSP_NEW"}, [&] {
    if (SelectValue(database, "SELECT count(*) FROM TAXINSP WHERE TI_CODE > '9'").Integer() == 0) {
      database.AppendFrom("TAXINSP", database, "TAXINSP_NEW");
    }
    scan.LogLine("Tax Inspectors Updated.");
  });
}

const ScanStep kPeakUsage{140, "chkLogData", LogPeakUsage};
const ScanStep kReturnDates{150, FixStatReturnDates};
const ScanStep kLinkedTrades{150, RepairLinkedTrades};
const ScanStep kEndedSections{150, EmptyEndedSections};
const ScanStep kClosingFigures{150, CompleteClosingFigures};
const ScanStep kOnce{160, RunOnceUpdates};
const ScanStep kTaxOffices{170, UpdateTaxInspectors};

}  // namespace
