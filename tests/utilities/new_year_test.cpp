#include "common/last_year.h"
#include "common/schema.h"
#include "computation/tax_sheet.h"
#include "computation/tax_situation.h"
#include "facts/employments.h"
#include "platform/forms/messages.h"
#include "returnforms/ros/years.h"
#include "tests/returnforms/box_fixture.h"
#include "tests/support/kinds_of_row.h"
#include "tests/utilities/carry_fixture.h"

// The computation and the returns of a new year hold nothing of the old one but what is meant to go on.

namespace {

using Rows = std::vector<std::pair<QString, Row>>;

/// The amounts that may show in the new year.
const std::map<QString, QString> kGoesOn = {
    // Losses and allowances that are left
    {"TRADE", "CAP_CFWD LOSS_C_FWD"},
    {"PROPERTY", "EXCAP_CF LOSS_CFWD ACERAGE"},  // and its size
    {"C5CAPALL", "CF CFSP LCF LCFSP"},
    {"DISPOSAL", "LOSS_CFD"},
    {"P_CAPALL", "COST ALRED_CL ALL_CLAMED"},
    // What is the same from year to year
    {"REMIT", "BIK BIK_OTH BIK_OTH1 BIK_OTH2 BIK_OTH3 BIK_OTH4 BIK_OTH5"},
    {"P_COVE", "AMOUNT"},
    {"PEXPENSE", "EXP_PAID"},
    {"SERVICE", "AMOUNT ALLOWANCE"},
    {"P_DREL_M", "ALLOWANCE TP_CONT OTH_CONT"},
    {"P_BRIDGE", "AMOUNT"},
};

/// Every kind of income, and a row in every other section.
Rows RowsOfEveryKind(const ClientYear& client) {
  Rows rows{{"C5CAPALL", {}},
            {"D_SHARES", {{"S128A", true}, {"DISPOSAL", true}, {"DATE_ISS", QDate(2001, 6, 1)}}},
            {"DISPOSAL", {{"TYPE", "Disposal"}, {"ACLASS", 3}, {"RATE", 20}, {"DAT_DIS", QDate(client.Yr1(), 6, 1)}}}};
  for (const KindOfRow& kind : kKindsOfRow) rows.push_back(kind.RowsFor(client).front());
  for (const QString& table : Schema::Tables()) {
    const bool isThere = std::ranges::count(rows, table, &Rows::value_type::first) > 0;
    if (!isThere && !Schema::MenuColumnsOf(table).isEmpty()) rows.push_back({table, {}});
  }
  return rows;
}

void AddAttributes(const XmlElement& element, QStringList& figures) {
  for (const auto& [name, value] : element.attributes) {
    if (name != "datestamp") figures << element.name + ' ' + name + '=' + value;
  }
  for (const XmlElement& child : element.children) AddAttributes(child, figures);
}

struct NewYear : CarryFixture {
  ~NewYear() override { CloseReturnData(); }

  /// Carries the client with every amount filled in, or only those that go on.
  ClientYear Carried(const CarryYear& year, bool withEveryAmount) {
    const QString refNo = withEveryAmount ? "EVERY" : "FEW";
    Rows rows = RowsOfEveryKind({refNo, year.from, folder});
    for (auto& [table, row] : rows) {
      const QStringList goesOn = kGoesOn.contains(table) ? kGoesOn.at(table).split(' ') : QStringList();
      for (const Column& column : Schema::ColumnsOf(table)->All()) {
        const bool isAmount = column.type == 'N' && column.decimals == 2 && column.width > 8;
        if (isAmount) row.Set(column.name, withEveryAmount || goesOn.contains(column.name) ? kAmountOfKind : 0);
      }
    }
    rows.push_back(
        {"MAR_STAT", {{"SPLITYRS", withEveryAmount}, {"SPLITYRSP", withEveryAmount}, {"CL_DOB", QDate(1943, 6, 1)}}});
    // Enough for the relief of all pension premiums: what is left of them would go on.
    rows.push_back({"P_SALPEN", {{"CATEG", categories::kPaye}, {"GROSS", withEveryAmount ? 300000 : 0}}});
    database.AddClient(refNo, year.from, rows);
    Carry(refNo, year);
    return {refNo, year.to, folder};
  }

  /// The lines of the computation, the boxes of all forms and the attributes of the file.
  static QStringList Figures(const ClientYear& client) {
    QStringList figures;
    const TaxSituation situation = GatherTaxSituation(client);
    for (const FigureLine& line : MakeTaxSheet(client, situation, ComputeTax(situation), false).lines)
      figures << line.caption + ": " + line.figures.join(' ');
    BoxFixture::OpenReturn(client, RecordOf<TMenuRec>(client.FirstRow("MENU")));
    for (const auto& [form, name] :
         {std::pair(ReturnForm::Form11, "11"), {ReturnForm::Form12, "12"}, {ReturnForm::Form12D, "12D"}}) {
      for (int number = 1; number <= 22; ++number) {
        const ReturnPage* page = FindPage(form, number, client.taxYear);
        if (!page) continue;
        TMailMergeArray table;
        TF11ScheduleFlags flags;
        PageRun run{table, flags};
        FillPage(*page, run);
        for (const QString& field : page->fields.split(' ', Qt::SkipEmptyParts))
          figures << QString("Form %1 page %2 %3=%4").arg(name).arg(number).arg(field, table.GetValue(field));
      }
    }
    ReturnParam.OutputMode = ReturnOutput::Ros;
    AddAttributes(ros::BuildRosDocument(ros::FindRosYear(client.Yr1())).root, figures);
    CloseReturnData();
    return figures.replaceInStrings(client.refNo, "");
  }

  MessageRecorder messages;
};

TEST_F(NewYear, HoldsOnlyWhatIsMeantToGoOn) {
  const CarryYear year{QString::number(kLastYearOfReturns - 1), QString::number(kLastYearOfReturns)};
  const ClientYear client = Carried(year, true);
  const QStringList figures = Figures(client), expected = Figures(Carried(year, false));
  QStringList ofLastYear = figures;
  ofLastYear.removeIf([&](const QString& figure) { return expected.contains(figure); });
  EXPECT_EQ(ofLastYear.join('\n').toStdString(), "");

  // Three remittances with seven benefits each.
  EXPECT_EQ(SumOf(GatherTaxSituation(client).income).Total(), 3 * 7 * kAmountOfKind);
  EXPECT_TRUE(figures.contains("Form 11 page 21 T32=4321")) << "the capital loss";
}

}  // namespace
