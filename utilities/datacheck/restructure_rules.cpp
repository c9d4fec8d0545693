/*
 * Holds the corrections and conversions that the list of table changes calls by name. Rules go
 * over the rows of the practice's tables, guarded by Try or TryTogether, and test each row first,
 * so a second scan finds nothing left to correct. A conversion isn't run here: it is handed back
 * as a function, which the caller applies to the rows together with the change of the column. An
 * empty function means that the values stay.
 */
#include "utilities/datacheck/restructure_rules.h"

#include "common/settings.h"
#include "facts/employments.h"
#include "platform/fail.h"
#include "platform/files/ini.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

/// `statements` say in the log what was done; they aren't run.
void Update(Scan& scan, const char* table, const QStringList& statements, const std::function<void(Row&)>& change) {
  // The statements are logged after the change, so a table that fails or is left alone gets none
  // of them.
  scan.Try(table, [&] {
    ChangeRows(scan.TheDatabase(), table, change);
    for (const QString& statement : statements) scan.LogLine(statement);
  });
}

void SetFonts(Scan& scan) {
  scan.LogLine("Setting Fonts");
  for (const Setting& font : {Settings::kComputationFont, Settings::kLetterFont}) {
    // The first file that can't be written ends the rule, so the closing line appears only when
    // both fonts are set.
    if (!IniFile(scan.PathOf(font.file)).Write(font.section, font.key, "COURIER NEW")) {
      return scan.Failed(font.file, "It can't be written.");
    }
  }
  scan.LogLine("Fonts Set");
}

/// A deduction without a number gets the next free one, and so do its days abroad.
void NumberDeductions(Database& database) {
  const auto key = [](const Row& row) {
    return QStringList{row.Text("REF_NO"), row.Text("YEAR"), row.Text("SELF"), row.Text("EMPLOYER")};
  };
  // Takes the higher of the two tables' next numbers, so that a new deduction doesn't pick up days
  // already stored under that number. It is at least 1, because anything lower counts as no
  // number.
  int next = std::max({1, database.NextNumber("FE_DED", "RECID"), database.NextNumber("FEDEDAYS", "RECID")});
  std::map<QStringList, int> numbers;
  // The window shows the days with a RECID of 0 under a deduction with that number. They name no employment, and may
  // name no client and year either.
  std::map<QStringList, int> formerZeros;
  // Deductions go first, since this pass fills both maps from which the days take their numbers.
  ChangeRows(database, "FE_DED", [&](Row& deduction) {
    if (deduction.Integer("RECID") >= 1) return;
    // When several deductions share a key, the last one's number stands here, while emplace below
    // keeps the first.
    numbers[key(deduction)] = next;
    // Only a RECID really written as 0 counts as a former zero; an empty one was never shown with
    // such days.
    if (!deduction.IsEmpty("RECID")) {
      formerZeros.emplace(QStringList{deduction.Text("REF_NO"), deduction.Text("YEAR"), "", ""}, next);
      formerZeros.emplace(QStringList{"", "", "", ""}, next);
    }
    deduction.Set("RECID", next++);
  });
  ChangeRows(database, "FEDEDAYS", [&](Row& days) {
    if (days.Integer("RECID") >= 1) return;
    // The full key of client, year, person and employment has precedence. Only days with a written
    // 0 fall back on client and year alone, or on nothing at all.
    if (numbers.contains(key(days)))
      days.Set("RECID", numbers.at(key(days)));
    else if (!days.IsEmpty("RECID") && formerZeros.contains(key(days)))
      days.Set("RECID", formerZeros.at(key(days)));
  });
}

void NumberForeignEarnings(Scan& scan) {
  scan.LogLine("Starting Foreign Earnings Deduction adjusment");
  // Both tables change as one, so deductions can't be left with new numbers that their days lack.
  scan.TryTogether({"FE_DED", "FEDEDAYS"}, [&] {
    NumberDeductions(scan.TheDatabase());
    scan.LogLine("Completed Foreign Earnings Deduction adjusment");
  });
}

void FixCollegeSelf(Scan& scan) {
  scan.LogLine("Starting College Self correction");
  Update(scan, "COLLEG", {"completed College Self correction"}, [](Row& fees) {
    // Child becomes Self and any other entry is copied as it is. An empty TOWHOM leaves SELF
    // alone.
    if (!fees.IsEmpty("TOWHOM")) fees.Set("SELF", fees.Text("TOWHOM") == "Child" ? "Self" : fees.Text("TOWHOM"));
  });
}

void TypeGifts(Scan& scan) {
  Update(scan, "GIFTS",
         {"Update GIFTS set G_TYPE='S' where SPORTSB=True and G_TYPE=''",
          "Update GIFTS set G_TYPE='D' where SPORTSB=False and G_TYPE=''"},
         [](Row& gift) {
           if (gift.IsEmpty("G_TYPE")) gift.Set("G_TYPE", gift.Logical("SPORTSB") ? "S" : "D");
         });
}

void CopySources(Scan& scan, const char* table) {
  Update(scan, table, {QString("Update %1 set SOURCE2=SOURCE where trim(SOURCE2)+'X'='X'").arg(table)},
         [](Row& income) {
           if (income.IsEmpty("SOURCE2")) income.Set("SOURCE2", income.Get("SOURCE"));
         });
}

void RenameEmploymentsOf2006(Scan& scan) {
  const QString before = categories::kPaye, now = categories::kIrishPaye;
  Update(scan, "P_SALPEN",
         {QString("update p_salpen set categ='%1' where categ='%2' and p_salpen.\"year\"='2006'").arg(now, before)},
         [&](Row& employment) {
           // A renamed row no longer has the former category, so later scans pass it by.
           if (employment.Text("YEAR") == "2006" && employment.Text("CATEG") == before) employment.Set("CATEG", now);
         });
}

/// While the column held whole numbers they were months.
std::function<void(Row&)> ConvertCarMonthsToDays(const Column& before, const Column& after) {
  // Converts only on the step from whole numbers to decimals. Once the column has decimals its
  // values are days already, and converting them again would spoil them.
  if (before.decimals > 0 || after.decimals == 0) return {};
  return [](Row& car) {
    // 6 months become 6 * 365 / 12 = 182.5 days, and 12 become 365.
    if (!car.IsEmpty("N_MNTHS")) car.Set("N_MNTHS", car.Number("N_MNTHS") * 365 / 12);
  };
}

}  // namespace

void RunStructureRule(const QString& name, Scan& scan) {
  static const std::map<QString, std::function<void(Scan&)>> kRules{
      {"SetFonts", SetFonts},
      {"NumberForeignEarnings", NumberForeignEarnings},
      {"FixCollegeSelf", FixCollegeSelf},
      {"TypeGifts", TypeGifts},
      {"CopyForeignSources", [](Scan& of) { CopySources(of, "FOREXEMT"); }},
      {"CopyUkSources", [](Scan& of) { CopySources(of, "UKEXEMPT"); }},
      {"RenameEmploymentsOf2006", RenameEmploymentsOf2006},
  };
  // This is raised outside Try, so an unknown rule stops the whole scan, whereas an unknown
  // conversion fails only the table being changed.
  if (!kRules.contains(name)) Fail("There is no rule " + name + '.');
  kRules.at(name)(scan);
}

std::function<void(Row&)> ConversionOf(const QString& name, const Column& before, const Column& after) {
  if (name.isEmpty()) return {};
  if (name == "ConvertCarMonthsToDays") return ConvertCarMonthsToDays(before, after);
  Fail("There is no conversion " + name + '.');
}
