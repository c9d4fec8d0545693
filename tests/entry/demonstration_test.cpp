#include "common/schema.h"
#include "shell/menu_items.h"
#include "tests/support/window_fixture.h"

namespace {

struct Section {
  QString window, table;
  MenuItem item;
};

/// The entry windows of the menu with the tables that they edit.
std::vector<Section> Sections() {
  std::map<QString, QString> tables;  // by the section's column of MENU
  for (const QString& table : Schema::Tables()) {
    const QStringList columns = Schema::MenuColumnsOf(table);
    if (!columns.isEmpty()) tables.emplace(columns[0], table);
  }
  std::vector<Section> sections;
  for (const MenuNode& node : MenuNodes()) {
    for (const MenuItem& item : node.items) {
      if (node.kind == MenuNode::Entry && item.columns.size() == 1 && tables.contains(item.columns[0]))
        sections.push_back({item.target, tables[item.columns[0]], item});
    }
  }
  return sections;
}

QStringList Differences(const std::vector<Row>& before, const std::vector<Row>& after) {
  QStringList differences;
  for (size_t i = 0; i < before.size(); ++i) {
    for (const Column& column : before[i].TheColumns()->All()) {
      const Value was = before[i].Get(column.name), is = after.at(i).Get(column.name);
      if (column.name == "EXEMPTION") continue;  // the answer to a question that a window asks when it closes
      const bool isSame = column.type == 'N' ? was.Number() == is.Number() : was == is;  // no figure is as good as 0
      if (!isSame) differences << column.name + ' ' + was.Text() + " -> " + is.Text();
    }
  }
  return differences;
}

struct DemonstrationTest : WindowFixture {
  TestDatabase practice{TestDatabase::Demonstration};
  DemonstrationTest() { session.DBConnectStr = folder = practice.Folder(); }

  void SelectClientYear(const Row& menu) {
    refNo = menu.Text("REF_NO");
    taxYear = menu.Text("YEAR");
    Select();
  }

  /// Windows of a single row have fewer commands.
  void Command(const QString& name) {
    if (auto* action = window->findChild<QAction*>(name)) action->trigger();
  }

  /// Presses Edit and OK on every row, and answers what is different afterwards.
  QStringList SaveAgain(const Section& section) {
    const std::vector<Row> before = RowsOf(section.table), statusBefore = RowsOf("MAR_STAT");
    Open(section.window);
    messages.Take();
    QStringList refusals;
    for (size_t i = 0; i < before.size(); ++i) {
      Command("Edit");
      Click("bbtnOk");
      if (!session.MenusEnabled) refusals << messages.Take().join(' '), Click("bbtnCancel");
      Command("Next");
    }
    Close();
    return refusals + Differences(before, RowsOf(section.table)) + Differences(statusBefore, RowsOf("MAR_STAT"));
  }
};

}  // namespace

/// What the demonstration practice has on file is what the windows would have saved.
TEST_F(DemonstrationTest, EditAndOkChangeNothing) {
  const std::vector<Section> sections = Sections();
  EXPECT_FALSE(sections.empty());
  View menus(Database::At(folder), "MENU");
  menus.Open();
  for (int i = 0; i < menus.RowCount(); ++i) {
    const Row menu = menus.RowAt(i);
    SelectClientYear(menu);
    for (const Section& section : sections) {
      const int year = session.CurrentYR1;
      if (!section.item.listed.Holds(year) || !section.item.valid.Holds(year)) continue;
      if (menu.Integer(section.item.columns[0]) != 2) continue;
      const QStringList differences = SaveAgain(section);
      EXPECT_TRUE(differences.isEmpty()) << (refNo + ' ' + taxYear + ' ' + section.window + ": ").toStdString()
                                         << differences.join("; ").toStdString();
    }
  }
}
