/*
 * Checks the main menu from its table of nodes to the programs it starts. Opening a client and
 * year updates that client's row in MENU, and the lists take their captions, tool tips and first
 * line from the year and the data on file. MayRun decides whether an item can be opened and says
 * why not, while RunItem and the keys carry it out. Launches and messages are recorded, so no
 * outside program is started.
 */
#include "common/schema.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/tables/sql.h"
#include "shell/menu_actions.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "tests/support/client_fixture.h"
#include "tests/support/colleague.h"
#include "windows/menu_row.h"

namespace {

struct Menu : SessionFixture {
  const QString programFolder = Paths::ProgramFolder();
  MessageRecorder messages;
  LaunchRecorder programs;

  Menu() {
    Paths::SetProgramFolder(folder);
    session.DBConnectStr = "..\\kestra2000";
    // The year 2004 has a P_SALPEN row and 2005 has no data, so the tests can tell a list with
    // data from one without.
    database.AddClient("MURPHY01", "2004", {{"P_SALPEN", {{"GROSS", 30000}}}});
    database.AddClient("MURPHY01", "2005");
  }
  ~Menu() override {
    // The client is closed while the program folder still points at the test's own folder.
    CloseClient();
    Paths::SetProgramFolder(programFolder);
  }

  static QStringList CaptionsOf(const TfrmDemoMenu1& menu, const QString& list) {
    QStringList captions;
    auto* lines = menu.Find<QListWidget>(list);
    for (int i = 0; i < lines->count(); ++i) captions << lines->item(i)->text();
    return captions;
  }
};

TEST(MenuItems, NameWhatExists) {
  const ColumnList columns = Schema::ColumnsOf("MENU");
  QSet<QString> lists;
  for (const MenuNode& node : MenuNodes()) {
    // Nodes may do without a list, but two nodes can't share one, as the lists are looked up by
    // name.
    EXPECT_TRUE(node.list.isEmpty() || !lists.contains(node.list)) << qPrintable(node.list);
    lists << node.list;
    EXPECT_TRUE(node.groupColumn.isEmpty() || columns->Find(node.groupColumn) >= 0) << qPrintable(node.caption);
    for (const MenuItem& item : node.items) {
      // A column name that is mistyped in the menu's table would otherwise only show once that
      // item is used.
      for (const QString& column : item.columns) EXPECT_GE(columns->Find(column), 0) << qPrintable(column);
      EXPECT_FALSE(item.target.isEmpty()) << qPrintable(item.caption);
    }
  }
}

TEST_F(Menu, FollowsTheClientAndYear) {
  TfrmDemoMenu1 menu;
  // With no client open the list has 7 lines; for 2005 only the 4 that apply to that year are
  // left.
  EXPECT_EQ(CaptionsOf(menu, "ListView_ScheduleE").size(), 7);
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_EQ(MenuQuery().FieldByName("SCH_E_BIK").Integer(), 2) << "the highest flag of the Schedule E list";
  EXPECT_EQ(menu.Find<QListWidget>("ListView_ScheduleE")->item(0)->toolTip(), "Data on file");
  const auto* withData = menu.Find<QListWidget>("ListView_PersonalData")->item(2);
  EXPECT_EQ(withData->toolTip(), "Data on file");
  // The same words are given to screen readers, which don't get them from the tool tip alone.
  EXPECT_EQ(withData->data(Qt::AccessibleDescriptionRole), "Data on file");
  EXPECT_EQ(menu.Find<QListWidget>("ListView_PersonalData")->item(3)->toolTip(), "");

  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2005"));
  EXPECT_EQ(CaptionsOf(menu, "ListView_ScheduleE"),
            QStringList({"Schedule E Income", "BIK Share Options", "BIK Other", "BIK Deferred Share Options"}));
  EXPECT_TRUE(CaptionsOf(menu, "ListView_Allowances").contains("House Keeper / Incapacitated Person"));

  // AddClient made rows for 2004 and 2005 only, so 2003 would need a new one. The year still
  // opens, but without it.
  session.DBReadOnly = true;
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2003"));
  EXPECT_EQ(MenuQuery().RecordCount(), 0) << "a session that only reads adds no row";
}

TEST_F(Menu, NamesNoClientWhoseRowCantBeWritten) {
  TfrmDemoMenu1 menu;
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2005"));
  // No WHERE here, so the row of 2004 is wrong too and opening that year has to write it, which
  // the colleague below prevents.
  Execute(*database, "UPDATE MENU SET SCH_E_BIK = 0");  // the menu puts it right
  {
    const Colleague colleague(folder, "MENU");  // in the row of 2004
    EXPECT_FALSE(OpenClientYear(false, "MURPHY01", "2004"));
  }
  EXPECT_EQ(messages.Take().size(), 1);
  // The client of 2005 was open before. After the failure neither year may stay selected, or the
  // menu would show one client's state under another's name.
  EXPECT_EQ(session.CurrentRefNo, "");
  EXPECT_TRUE(menu.Find<QLabel>("lblClient")->text().contains("No client selected"));
}

TEST_F(Menu, AListStartsOnTheFirstLineThatCanBeOpened) {
  TfrmDemoMenu1 menu;
  const auto* forms = menu.Find<QListWidget>("ListView_Forms");
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "97/98"));
  // Form 11 is the first line, so for 97/98 the list must start further down.
  EXPECT_NE(forms->currentRow(), 0) << "that year has no Form 11";
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_EQ(forms->currentRow(), 0);
}

/// Qt has a screen reader read every current line that changes, also in lists that aren't on view.
TEST_F(Menu, FillsItsListsInSilenceAndScrollsToTheLine) {
  TfrmDemoMenu1 menu;
  // The window is kept small so that the last line of Maintenance can only be seen by scrolling,
  // which makes the check of the visible area below mean something.
  menu.resize(450, 250);
  menu.show();
  auto* list = menu.Find<QListWidget>("ListView_Maintenance");
  menu.SelectNode("Maintenance");
  list->setCurrentRow(list->count() - 1);
  int read = 0;
  // Opening the client moves this list from its last line back to row 0, yet no list may report a
  // change of its current line.
  for (const QListWidget* one : menu.findChildren<QListWidget*>())
    QObject::connect(one, &QListWidget::currentItemChanged, [&] { ++read; });
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_EQ(read, 0);
  menu.SelectNode("Maintenance");
  EXPECT_EQ(list->currentRow(), 0);
  EXPECT_TRUE(list->viewport()->rect().contains(list->visualItemRect(list->currentItem())));
}

TEST_F(Menu, SaysWhatAnItemNeeds) {
  const auto answer = [&](const QString& nodeCaption, const QString& caption) {
    const MenuNode& node = *FindMenuNode(nodeCaption);
    const auto item = std::ranges::find_if(node.items, [&](const MenuItem& one) {
      // A caption can stand in a node more than once for different years, so the item that is
      // listed for the current year is picked. The item must exist, as the iterator is used
      // unchecked.
      return one.caption == caption && one.listed.Holds(session.CurrentYR1);
    });
    return MayRun(node, *item) ? "runs" : messages.Take().join('|');
  };
  EXPECT_EQ(answer("Personal Data", "Exempt Income"), "Client or Tax Year Not Selected");
  EXPECT_EQ(answer("Maintenance", "Banks"), "runs");
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_EQ(answer("Personal Data", "Exempt Income"), "runs");
  EXPECT_EQ(answer("Personal Data", "Gifts and Inheritances"), "Not applicable for this tax year");
  EXPECT_EQ(answer("Detailed Reports", "Deeds of Covenant"), "No Relevant Data on File for this Report");
  EXPECT_EQ(answer("Profit Entry", "Leased Cars"), "Business Not Selected");
  EXPECT_EQ(answer("ROS", "ROS Data"), "The ROS Link will be enabled shortly.");
  EXPECT_EQ(answer("Forms", "Form 11"), "runs");
  // Only the first calendar year is changed, with the client left open, so the answers below
  // depend on the year alone.
  session.CurrentYR1 = 1997;
  EXPECT_EQ(answer("Forms", "Form 11"), "Not an applicable tax year!");
  EXPECT_EQ(answer("ROS", "ROS Data"), "Not available for this tax year");
}

TEST_F(Menu, RunsAnItemByKey) {
  TfrmDemoMenu1 menu;
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  const auto press = [&](const QString& list, int row, int key) {
    auto* lines = menu.Find<QListWidget>(list);
    lines->setCurrentRow(row);
    // The event is sent straight to the list, so the menu needs neither to be shown nor to have
    // the focus.
    QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier);
    QCoreApplication::sendEvent(lines, &event);
  };
  press("ListView_SysAdmin", 1, Qt::Key_Space);
  press("ListView_ROS", 2, Qt::Key_Return);
  // The second program gets the tax year as its argument.
  EXPECT_EQ(programs.Started(), QStringList({"LOCK_PURGE.exe", "FilingReader.exe 2004"}));
  // From here on launches are reported as failed.
  programs.Fail();
  press("ListView_SysAdmin", 2, Qt::Key_Space);
  EXPECT_EQ(messages.Take(), QStringList("ALIGN.exe is not installed."));

  // This item is tried three times: without users, with a supervisor who lacks MAINTEN, and with
  // one who has it. Only the last may set the marker, because the users can be reached through
  // Maintenance alone.
  press("ListView_SysAdmin", 4, Qt::Key_Space);
  EXPECT_FALSE(Paths::HasMarker("Brenlow.DLL")) << "nobody could log in to turn it off again";
  database->Append("ACCESS", {{"USERID", "TOM"}, {"PASSWORD", "66687072"}, {"SUPERUSER", true}});
  press("ListView_SysAdmin", 4, Qt::Key_Space);
  EXPECT_FALSE(Paths::HasMarker("Brenlow.DLL")) << "the users stand under Maintenance";
  RunSQL(folder, "UPDATE ACCESS SET MAINTEN = ?", {true});
  press("ListView_SysAdmin", 4, Qt::Key_Space);
  EXPECT_TRUE(Paths::HasMarker("Brenlow.DLL"));
}

TEST_F(Menu, ComputesTheTax) {
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  for (const MenuItem& item : FindMenuNode("Computation")->items) RunItem(item);
  // Both names have a drive letter, so the expected ones go through Paths::Resolve as well.
  EXPECT_EQ(programs.Started(), QStringList({Paths::Resolve("c:\\compute.rtf"), Paths::Resolve("c:\\precomp.rtf")}));
  EXPECT_EQ(messages.Take(), QStringList());
}

}  // namespace
