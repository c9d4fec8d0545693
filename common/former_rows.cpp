/*
 * Stops what was entered under a section that ended with 2004 from counting in later years. A
 * fixed list by table gives the section's name, the advice for the user and the columns to clear,
 * and both the year test and the mending look there. Only the row passed in changes; storing it is
 * left to the caller.
 */
#include "common/former_rows.h"

const std::map<QString, EndedSection>& EndedSections() {
  constexpr char kInPay[] = "from 2005 the benefit is part of the pay";
  static const std::map<QString, EndedSection> sections{
      {"P_CAR", {"BIK Motor Vehicle", kInPay, {"BIK"}}},
      {"P_ACCOM", {"BIK Accommodation", kInPay, {"ACC_BIK"}}},
      {"P_PRE_LO", {"BIK Preferential Loan", kInPay, {"BIK_AMT"}}},
      {"P_DREL_D", {"Dependant Taxpayer", "from 2005 enter the relative under Dependant Relative", {"ALLOWANCE"}}},
      {"PRSA",
       {"PRSA",
        "from 2005 enter it under Pension Contributions or, without a pensionable employment, under Retirement "
        "Annuities"}},
  };
  return sections;
}

bool HasSectionEnded(const QString& table, int yr1) {
  constexpr int kLastYear = 2004;
  return yr1 > kLastYear && EndedSections().contains(table);
}

QString MendFormerRow(const QString& table, Row& row) {
  // The link to the accounts package wrote an owner that no sum knows.
  if (table == "TRADE" && row.Text("SELF") == "SELF") row.Set("SELF", "Self");

  const auto section = EndedSections().find(table);
  if (section == EndedSections().end() || !HasSectionEnded(table, row.Integer("YEAR"))) return {};
  // PRSA lists no amounts, so its rows leave the loop unchanged and give no line.
  const auto& [name, advice, amounts] = section->second;
  bool didCount = false;
  for (const QString& amount : amounts) {
    if (row.Number(amount) == 0) continue;
    row.Set(amount, 0);
    didCount = true;
  }
  // Amounts that were zero already give no line, so a row mended before isn't reported again.
  if (!didCount) return {};
  return QString("%1, %2: %3 is set to 0: %4").arg(row.Text("REF_NO"), row.Text("YEAR"), name, advice);
}
