#pragma once

#include "returnforms/core/return_pages.h"
#include "tests/support/client_fixture.h"

/// A box function with the figures that it should give for the rows of a test.
struct BoxCase {
  using Figure = std::variant<double, int, bool, QString>;
  const char* name;
  BoxFigure figure;
  Figure self;
  Figure spouse = self;
};
/// BOX(SumPayeEmploymentGross, 1250, 250)
#define BOX(function, ...) \
  { #function, function, __VA_ARGS__ }

/// A row of "Self", "Spouse", "Joint" or "Relative".
inline Row Of(const char* owner, Row row) {
  row.Set("SELF", owner);
  return row;
}

/// The data of a return, open for box functions.
struct BoxFixture : ClientFixture {
  using Rows = std::vector<std::pair<QString, Row>>;

  TF11ScheduleFlags flags;

  ~BoxFixture() override { CloseReturnData(); }

  /// Adds the rows to the client's year and opens every section of it.
  void Open(const Rows& rows) {
    database.AddClient(refNo, taxYear, rows);
    TMenuRec menu;
    TMenuRec::VisitFields(menu, [](const char*, auto& mark) {
      if constexpr (std::is_same_v<decltype(mark), int&>) mark = 2;
    });
    OpenReturn(TheClientYear(), menu);
  }

  /// The same for a new client.
  void OpenAnother(const QString& year, const Rows& rows) {
    CloseReturnData();
    refNo = QString("OTHER%1").arg(++others_);
    taxYear = year;
    Open(rows);
  }

  static void OpenReturn(const ClientYear& client, const TMenuRec& menu) {
    TF11Param param;
    param.RefNo = client.refNo;
    param.TaxYear = client.taxYear;
    param.DataPath = client.database;
    param.PageSelected.set();
    param.MarStat = LoadMarStatRec(client);
    param.LiaPara = LoadLiaParaRec(client.taxYear, client.database);
    param.AllSched = LoadAllSchedRec(client.taxYear, client.database);
    param.MenuFlags = menu;
    OpenReturnData(param);
  }

  static void Expect(const std::vector<BoxCase>& boxes) {
    for (const BoxCase& box : boxes) {
      EXPECT_EQ(AsText(box.figure("SELF")), AsText(box.self)) << box.name << " of the client";
      EXPECT_EQ(AsText(box.figure("SPOUSE")), AsText(box.spouse)) << box.name << " of the spouse";
    }
  }

  /// What a rule writes into these fields, with commas between them.
  QString Fill(const BoxRule& rule, const QString& fields) {
    TMailMergeArray table;
    table.SetFieldNames(fields.split(' '));
    table.AddRow();
    PageRun run{table, flags};
    rule(run);
    return table.RowAsText(1).remove('"');
  }
  /// The values of some fields of a filled page, with commas between them: PageValues(21, "T38_A T40_A").
  static QString PageValues(int page, const QString& fields, ReturnForm form = ReturnForm::Form11) {
    TMailMergeArray table;
    FillPageOf(form, page, table);
    QStringList values;
    for (const QString& field : fields.split(' ')) values << table.GetValue(field);
    return values.join(',');
  }
  /// What a filled page has to tell the user.
  static QString PageNotices(int page, ReturnForm form = ReturnForm::Form11) {
    TMailMergeArray table;
    return FillPageOf(form, page, table).notices.join('\n');
  }

  /// Every box function must answer for whatever a client has.
  static void ExpectAnswersForDemonstration(const std::vector<BoxCase>& boxes) {
    const TestDatabase practice(TestDatabase::Demonstration);
    const OrvoQueryPtr years = OpenWholeTable("MENU", practice.Folder());
    ASSERT_GT(years->RecordCount(), 0);
    for (; !years->Eof(); years->Next()) {
      const TMenuRec menu = RecordOf<TMenuRec>(years->Current());
      OpenReturn(ClientYearOf(menu, practice.Folder()), menu);
      for (const BoxCase& box : boxes) {
        for (const char* who : {"SELF", "SPOUSE", "BOTH"}) EXPECT_NO_THROW(box.figure(who)) << box.name;
      }
    }
    CloseReturnData();
  }

 private:
  int others_ = 0;

  static TF11ScheduleFlags FillPageOf(ReturnForm form, int page, TMailMergeArray& table) {
    TF11ScheduleFlags flags;
    PageRun run{table, flags};
    FillPage(*FindPage(form, page, ReturnParam.TaxYear), run);
    return flags;
  }

  /// Counts and amounts compare as numbers.
  static QString AsText(const BoxCase::Figure& figure) {
    if (const bool* yes = std::get_if<bool>(&figure)) return *yes ? "yes" : "no";
    if (const QString* text = std::get_if<QString>(&figure)) return '"' + *text + '"';
    const int* count = std::get_if<int>(&figure);
    return QString::number(count ? *count : std::get<double>(figure), 'g', 12);
  }
};
