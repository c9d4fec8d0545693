/*
 * Checks how controls bound to the columns of one table row show, take, refuse and write values.
 * The fixture opens a view on that row, builds a field set over it and logs the signals of both in
 * one list, so that their order can be compared. Typed text is first only in the control and in
 * the set's draft; the view gets it when the control is left, or on Write or Post, and only after
 * Edit. Text that can't be taken stays in the control and is reported by Problem, while the view
 * keeps its former value.
 */
#include "platform/forms/binding.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/forms/fieldset.h"
#include "platform/tables/database.h"
#include "tests/support/printing.h"

using namespace fields;

namespace {

/// A window on a table with a column of every kind, and one row.
struct BoundControls : testing::Test {
  // Members are destroyed in reverse order: the panel with its controls goes before the view they
  // are bound to, and the folder goes last.
  QTemporaryDir folder;
  std::shared_ptr<Database> database = Database::At(folder.path());
  std::unique_ptr<View> view;
  std::unique_ptr<QWidget> panel;
  FieldSet* set = nullptr;
  // Holds a bare column name for a change in the view, and "typing" or "left" with the name for
  // what the set tells.
  QStringList heard;

  BoundControls() {
    database->Create("LOANS", {{"NAME", 'C', 10},
                               {"AMOUNT", 'N', 12, 2},
                               {"TAKEN", 'D'},
                               {"FIRST", 'L'},
                               {"CERT", 'C', 1},
                               {"KIND", 'C', 12},
                               {"PLACE", 'N', 2},
                               {"LENDER", 'C', 12},
                               {"RATE", 'N', 12, 2}});
    // KIND and LENDER hold values that their lists below don't offer, and FIRST is given none, so
    // that tests can see how such columns are shown.
    database->Append("LOANS", Row{{"NAME", "Murphy"},
                                  {"AMOUNT", 1250.5},
                                  {"TAKEN", QDate(2004, 6, 1)},
                                  {"CERT", "Y"},
                                  {"KIND", "Old kind"},
                                  {"PLACE", 1},
                                  {"LENDER", "Elsewhere"},
                                  {"RATE", 15}});
    view = std::make_unique<View>(database, "LOANS");
    view->Open();
    panel = std::make_unique<QWidget>();
    set = new FieldSet(database, view.get(), 2004, panel.get());
    auto* layout = new QVBoxLayout(panel.get());
    // The set is made for 2004, so the second AMOUNT field, which begins in 2005, must be left
    // out. Otherwise two controls would go by that name.
    layout->addWidget(set->Build(
        {Edit("NAME", "Name:"), Edit("AMOUNT", "Amount:"), Edit("TAKEN", "Taken:"), Tick("FIRST", "First Time Buyer"),
         Tick("CERT", "Certificate"), Pick("KIND", "Kind:", {"Bank", "Other"}),
         Choice("PLACE", "Place:", {{"&Home", 0}, {"&Abroad", 1}}), List("LENDER", "Lender:", {"AIB", "BOI"}),
         List("RATE", "Rate:", {{"15", 15}, {"33.333", 33.33}}), Edit("AMOUNT", "Amount in 2005:").From(2005)}));
    // Connected only after the controls are built and filled, so the log starts without what that
    // may have set off.
    QObject::connect(view.get(), &View::ColumnChanged, [this](const QString& column) { heard << column; });
    QObject::connect(set, &FieldSet::Typed, [this](const QString& column) { heard << "typing " + column; });
    QObject::connect(set, &FieldSet::Left, [this](const QString& column) { heard << "left " + column; });
    panel->show();
    panel->activateWindow();
    // Controls get the keyboard only in an active window, and nearly all tests here depend on
    // focus coming and going.
    EXPECT_TRUE(QTest::qWaitForWindowActive(panel.get()));
  }

  template <class Control>
  Control* Get(const char* name) {
    // Gives null if the control is of another class than the one asked for.
    return qobject_cast<Control*>(set->Control(name));
  }
  // Empties the log as well, so each comparison covers only what came since the last call.
  QStringList Heard() { return std::exchange(heard, {}); }
};

}  // namespace

TEST_F(BoundControls, ShowTheRowAlsoWhatTheirListsLack) {
  EXPECT_EQ(Get<QLineEdit>("NAME")->text(), "Murphy");
  EXPECT_EQ(Get<QLineEdit>("AMOUNT")->text(), "1250.50");
  EXPECT_EQ(Get<QLineEdit>("TAKEN")->text(), "01/06/2004");
  EXPECT_FALSE(Get<QCheckBox>("FIRST")->isChecked());
  EXPECT_TRUE(Get<QCheckBox>("CERT")->isChecked());
  // This list can't be typed into, so a value it lacks is shown as its placeholder; LENDER can,
  // and has it as its text.
  EXPECT_EQ(Get<QComboBox>("KIND")->placeholderText(), "Old kind");
  EXPECT_EQ(Get<ChoiceBox>("PLACE")->Chosen(), Value(1));
  EXPECT_EQ(Get<QComboBox>("LENDER")->currentText(), "Elsewhere");
  // Once the list offers the value, it becomes the chosen item without any change to the row.
  set->SetItems("KIND", {"New", "Old kind"});
  EXPECT_EQ(Get<QComboBox>("KIND")->currentText(), "Old kind");
}

TEST_F(BoundControls, AreReadOutWithTheirCaptions) {
  FieldSet other(database, view.get(), 2004, panel.get());
  // Declared after the set, so these controls are destroyed before it.
  const std::unique_ptr<QWidget> sheet(other.Build({
      Choice("PLACE", "Abroad ?", {"&Yes", "&No"}),
      Line("&Kind of loan:", {Pick("KIND", {}), Tick("FIRST", "First"), Edit("TAKEN", "Taken:")}),
      Lines("Address:", {"NAME", "LENDER"}),
      Table({"Self", "Spouse"}, {Line("Claimed:", {Edit("AMOUNT"), Tick("CERT")})}),
  }));
  const auto read = [&](const char* name, QAccessible::Text what = QAccessible::Name) {
    return QAccessible::queryAccessibleInterface(other.Control(name))->text(what);
  };
  EXPECT_EQ(read("PLACE"), "Abroad ?");
  EXPECT_EQ(QAccessible::queryAccessibleInterface(other.Control("PLACE"))->role(), QAccessible::Grouping);
  EXPECT_EQ(read("KIND", QAccessible::Description), "Kind of loan:") << "its name is what it shows";
  // A tick's own caption follows that of its line, and the & that marks a shortcut letter is not
  // read out.
  EXPECT_EQ(read("FIRST"), "Kind of loan: First");
  EXPECT_EQ(read("TAKEN"), "Taken:");
  EXPECT_EQ(read("LENDER"), "Address:");
  // The headings of the table go by position: AMOUNT is first in its line and falls under Self,
  // CERT is second and falls under Spouse.
  EXPECT_EQ(read("AMOUNT"), "Claimed: Self");
  EXPECT_EQ(read("CERT"), "Claimed: Spouse");
}

TEST_F(BoundControls, WriteOnlyWhileTheRowIsChanged) {
  // Edit has not been called on the view, so neither the click nor the key may alter anything, or
  // start a change by itself.
  Get<QCheckBox>("CERT")->click();
  Get<QLineEdit>("NAME")->setFocus();
  QTest::keyClicks(Get<QLineEdit>("NAME"), "x");
  // Leaving NAME is the moment at which its text would be written.
  Get<QLineEdit>("AMOUNT")->setFocus();
  EXPECT_TRUE(Get<QCheckBox>("CERT")->isChecked());
  EXPECT_EQ(Get<QLineEdit>("NAME")->text(), "Murphy");
  EXPECT_FALSE(view->IsChanging());
}

TEST_F(BoundControls, TellOfEachKeystrokeAndWriteWhenTheyAreLeft) {
  view->Edit();
  auto* amount = Get<QLineEdit>("AMOUNT");
  // Coming by Tab marks the whole text, so the first key replaces 1250.50.
  amount->setFocus(Qt::TabFocusReason);
  // Drops what the steps so far have set off.
  Heard();
  // The x is no part of an amount and is swallowed: two keystrokes are told, and the text is 75.
  QTest::keyClicks(amount, "7x5");
  EXPECT_EQ(Heard(), QStringList({"typing AMOUNT", "typing AMOUNT"}));
  EXPECT_EQ(view->Number("AMOUNT"), 1250.5);
  EXPECT_EQ(set->Draft().Number("AMOUNT"), 75);
  QTest::keyClick(amount, Qt::Key_Tab);
  // The view changes before the set tells that the field was left, so whoever hears "left" already
  // finds the new value there.
  EXPECT_EQ(Heard(), QStringList({"AMOUNT", "left AMOUNT"}));
  EXPECT_EQ(amount->text(), "75.00");

  // Ticks, lists and choices have no typing stage; they write as soon as they change.
  Get<QCheckBox>("FIRST")->setChecked(true);
  Get<QComboBox>("KIND")->setCurrentIndex(1);
  Get<ChoiceBox>("PLACE")->Choose(0);
  EXPECT_EQ(Heard(), QStringList({"FIRST", "KIND", "PLACE"}));
  view->Set("NAME", "Byrne");
  // The control follows the view, but must not write the value back, which could be heard as a
  // second change.
  EXPECT_EQ(Heard(), QStringList({"NAME"}));
  EXPECT_EQ(Get<QLineEdit>("NAME")->text(), "Byrne");
}

TEST_F(BoundControls, PostWritesTheFocusedControlFirst) {
  view->Edit();
  auto* lender = Get<QComboBox>("LENDER");
  lender->setFocus(Qt::TabFocusReason);
  lender->lineEdit()->selectAll();
  QTest::keyClicks(lender, "Credit Union");
  // The list still has the keyboard, so its text has not been written by leaving it; Post has to
  // fetch it first.
  ASSERT_TRUE(view->Post());
  EXPECT_EQ(view->Text("LENDER"), "Credit Union");
}

TEST_F(BoundControls, HoldTextsInTheLettersOfTables) {
  // Ł, đ and ı become plain L, d and i, o with its combining accent becomes the single letter ó,
  // the dot below is dropped, and ж, which has no counterpart, becomes a question mark. The
  // quotation mark and the dash stay.
  const QString typed = "’Ło\u0301đı\u0323–ж", held = "’Lódi–?";
  view->Edit();
  Get<QLineEdit>("NAME")->setText(typed);
  Get<QComboBox>("LENDER")->setEditText(typed);
  EXPECT_EQ(Get<QLineEdit>("NAME")->text(), typed) << "nothing moves while it is typed";
  EXPECT_EQ(set->Draft().Text("NAME"), held);
  // Writes without the focus moving, and the control then shows the text as it is held.
  set->Write();
  for (const char* column : {"NAME", "LENDER"}) EXPECT_EQ(view->Text(column), held) << column;
  EXPECT_EQ(Get<QLineEdit>("NAME")->text(), held);
  ASSERT_TRUE(view->Post());
  EXPECT_EQ(view->Text("NAME"), held);
}

TEST_F(BoundControls, TakeWhatIsTypedAfterAClickInPlaceOfNothing) {
  view->Edit();
  // A click into a field that shows zero makes the typing replace it. With 7 the click lands
  // before the figure, so 34512 typed there gives 345127. A text of "0" counts as nothing, too.
  for (const auto& [column, held, expected] :
       {std::tuple("AMOUNT", Value(0), "34512"), {"AMOUNT", 7, "345127"}, {"NAME", "0", "34512"}}) {
    auto* edit = Get<QLineEdit>(column);
    view->Set(column, held);
    QTest::mouseClick(edit, Qt::LeftButton, {}, {8, edit->height() / 2});
    // Lets anything that the click has put off happen before the first key.
    QCoreApplication::processEvents();
    QTest::keyClicks(edit, "34512");
    Get<QLineEdit>("TAKEN")->setFocus();
    EXPECT_EQ(view->Text(column), expected) << column;
  }
}

TEST_F(BoundControls, AreNotMarkedByClicksWhileTheyAreLocked) {
  // While unlocked, a right click marks the amount so that typing replaces it, as the openMenu
  // case below shows.
  set->SetLocked(true);
  for (const char* column : {"AMOUNT", "TAKEN"}) {
    QTest::mouseClick(Get<QLineEdit>(column), Qt::RightButton);
    QTest::mouseDClick(Get<QLineEdit>(column), Qt::LeftButton);
    EXPECT_FALSE(Get<QLineEdit>(column)->hasSelectedText()) << column;
  }
}

TEST_F(BoundControls, NeverMakeAThirdFigureOfTwo) {
  view->Edit();
  // Sends the parts of a double click one by one, because the mouse has to move 3 pixels between
  // the second press and the release. That movement must not shrink the marking to a part of the
  // figure.
  const auto doubleClick = [](QLineEdit* edit) {
    edit->setCursorPosition(2);
    // Asks the field where its third character is drawn, so that the click hits the text whatever
    // the font.
    const QPoint place = edit->inputMethodQuery(Qt::ImCursorRectangle).toRect().center();
    QTest::mouseClick(edit, Qt::LeftButton, {}, place);
    for (const auto& [type, by] : {std::pair(QEvent::MouseButtonDblClick, 0),
                                   {QEvent::MouseMove, 3},  // the hand trembles
                                   {QEvent::MouseButtonRelease, 3}}) {
      const QPoint now = place + QPoint(by, 0);
      QMouseEvent part(type, now, edit->mapToGlobal(now), Qt::LeftButton, Qt::LeftButton, {});
      QApplication::sendEvent(edit, &part);
    }
  };
  const auto eraseCents = [](QLineEdit* edit) {
    // In 5667.00 this is the place before the point. Four backspaces take away 5667 and leave .00,
    // and 812.35 typed before that must be refused.
    edit->setCursorPosition(int(edit->text().size()) - 3);
    for (int i = 0; i < 4; ++i) QTest::keyClick(edit, Qt::Key_Backspace);
  };
  const auto comeBack = [](QLineEdit* edit) {
    // Comes back without Tab or mouse; the text must be marked all the same, so that 812 replaces
    // 48.00.
    edit->clearFocus();
    edit->setFocus();
  };
  const auto comeBackToRefused = [&](QLineEdit* edit) {
    // The comma makes the text a faulty amount, which stays in the field. On coming back, 7.25
    // must replace it and not be added to it.
    QTest::keyClicks(edit, "7,25");
    FocusToType(edit);
    comeBack(edit);
  };
  const auto openMenu = [](QLineEdit* edit) { QTest::mouseClick(edit, Qt::RightButton); };
  const auto goTo = [](int letter) { return [letter](QLineEdit* edit) { edit->setCursorPosition(letter); }; };
  const auto goToEnd = [](QLineEdit* edit) { edit->end(false); };
  const auto typeItAnewAndGoToEnd = [&](QLineEdit* edit) {
    // First empties the field and leaves it, then types 1200 and leaves it again. A figure that
    // was typed here must be guarded like one that came from the table.
    for (const char* typed : {"", "1200"}) {
      edit->setFocus();
      edit->selectAll();
      *typed ? QTest::keyClicks(edit, typed) : QTest::keyClick(edit, Qt::Key_Delete);
      Get<QLineEdit>("NAME")->setFocus();
    }
    edit->setFocus();
    edit->end(false);
  };
  const auto markFirstTwo = [](QLineEdit* edit) { edit->setSelection(0, 2); };
  using Step = std::function<void(QLineEdit*)>;
  // Each case has the column, the value held, the step, the keys and the value expected after
  // leaving. Adding to a figure is refused where it looks like a second one: 950 behind 1200.00
  // would give 1200.00950. Deliberate changes pass: a backspace after 1200.0 and then 95 gives
  // 1200.950, held as 1200.95, and two backspaces and 787 give 1200.787, rounded to 1200.79.
  // 12345678901.25 is too wide for the column. A RATE of 3 must not be completed to the 33.333 in
  // its list.
  const std::tuple<const char*, Value, Step, const char*, Value> kCases[] = {
      {"AMOUNT", 5667, doubleClick, "812.35", 812.35},
      {"AMOUNT", 5667, eraseCents, "812.35", 5667},
      {"AMOUNT", 48, comeBack, "812", 812},
      {"AMOUNT", 48, comeBackToRefused, "7.25", 7.25},
      {"AMOUNT", 800, openMenu, "2700", 2700},
      {"AMOUNT", 1200, goToEnd, "950", 1200},
      {"AMOUNT", 1200, typeItAnewAndGoToEnd, "950", 1200},
      {"AMOUNT", 1200, goToEnd, "-", -1200},
      {"AMOUNT", 1200, goToEnd, "0", 1200},
      {"AMOUNT", 1200, goTo(0), "0", 1200},
      {"AMOUNT", 1200, goTo(6), "950", 1200},
      {"AMOUNT", 1200, goTo(6), "50", 1200},
      {"AMOUNT", 1200, goTo(6), "\b95", 1200.95},
      {"AMOUNT", 1200, goToEnd, "\b\b787", 1200.79},
      {"AMOUNT", 1200, goTo(5), "95", 1200.95},
      {"AMOUNT", 1200, goTo(5), "950", 1200},
      {"AMOUNT", 10500, goTo(1), "\b", 500},
      {"AMOUNT", 33.33, &QLineEdit::selectAll, "33.333", 33.33},
      {"AMOUNT", 12, &QLineEdit::selectAll, "12345678901.25", 12},
      {"RATE", 15, doubleClick, "12.5", 12.5},
      {"RATE", 50, markFirstTwo, "100", 100},
      {"RATE", 12.7, goToEnd, "5", 12.75},
      {"RATE", 12.7, goToEnd, "950", 12.7},
      {"RATE", 12.7, goToEnd, "20", 12.7},
      {"RATE", 15, &QLineEdit::selectAll, "3", 3},
      {"RATE", 12.5, &QLineEdit::selectAll, "half", 12.5},
      {"TAKEN", QDate(1999, 3, 1), doubleClick, "31122004", QDate(2004, 12, 31)},
      {"TAKEN", QDate(1999, 3, 1), markFirstTwo, "31122004", QDate(1999, 3, 1)},
  };
  for (const auto& [column, held, step, typed, expected] : kCases) {
    QWidget* control = set->Control(column);
    view->Set(column, held);
    const auto* list = qobject_cast<QComboBox*>(control);
    // RATE is a list that can be typed into, so the steps work on the line edit inside it.
    QLineEdit* edit = list ? list->lineEdit() : qobject_cast<QLineEdit*>(control);
    // Unlike Tab, focus by mouse doesn't mark the text by itself, so the step decides what is
    // marked.
    control->setFocus(Qt::MouseFocusReason);
    step(edit);
    QTest::keyClicks(edit, typed);
    Get<QLineEdit>("NAME")->setFocus();
    EXPECT_EQ(view->Get(column), expected) << column << ' ' << typed;
    // An unchanged value means that the text was refused and a problem is reported. The exception
    // is 33.333, which is taken and rounds to the 33.33 already held.
    EXPECT_EQ(set->Problem().has_value(), expected == held && !(held == Value(33.33))) << column << ' ' << typed;
    // Empties the column and has the control show it, so that refused text isn't carried into the
    // next case.
    view->Set(column, {});
    static_cast<Binding*>(control->findChild<Binding*>())->Show();
  }
}

/// What the field before has worked out comes when the next one has the keyboard already.
TEST_F(BoundControls, GiveWayWhenTheyShowSomethingElseMeanwhile) {
  view->Edit();
  auto* amount = Get<QLineEdit>("AMOUNT");
  auto* lender = Get<QComboBox>("LENDER");
  double worked = 50;
  QObject::connect(set, &FieldSet::Left, [&](const QString& left) {
    // Sets a different figure each time, 51, then 52, so that the view really changes while AMOUNT
    // already has the keyboard. The list gets new items in the same moment.
    if (left == "NAME") view->Set("AMOUNT", ++worked), set->SetItems("LENDER", {"Elsewhere", "EBS"});
  });
  const std::function<void()> kWays[] = {
      [&] { QTest::keyClick(Get<QLineEdit>("NAME"), Qt::Key_Tab); },
      [&] {
        QTest::mouseClick(amount, Qt::LeftButton, {}, {amount->width() - 10, amount->height() / 2});
      },
  };
  for (const auto& goThere : kWays) {
    Get<QLineEdit>("NAME")->setFocus();
    goThere();
    ASSERT_TRUE(amount->hasFocus());
    // Must replace the figure just worked out; added to it, the text would be no amount.
    QTest::keyClicks(amount, "310.20");
    lender->setFocus(Qt::TabFocusReason);
    EXPECT_EQ(view->Number("AMOUNT"), 310.2);
  }
  // The same for a list: new items arrive after its text was marked, and typing must still replace
  // Elsewhere.
  Get<QLineEdit>("NAME")->setFocus();
  lender->setFocus(Qt::TabFocusReason);
  QTest::keyClicks(lender, "Credit Union");
  amount->setFocus();
  EXPECT_EQ(view->Text("LENDER"), "Credit Union");
}

TEST_F(BoundControls, TakeWhatIsDroppedInPlaceOfNothing) {
  view->Edit();
  view->Set("AMOUNT", 0);
  // Drops the change just made by Set, which would otherwise pass for typing in the first round.
  Heard();
  auto* amount = Get<QLineEdit>("AMOUNT");
  for (const auto& [dropped, shown] : {std::pair("apples", "0.00"), {"27000", "27000"}}) {
    QMimeData data;
    data.setText(dropped);
    // A drop is preceded by a drag entering the control, which is where it can accept or decline
    // the data.
    QDragEnterEvent enter({4, 4}, Qt::CopyAction, &data, Qt::LeftButton, Qt::NoModifier);
    QApplication::sendEvent(amount, &enter);
    QDropEvent drop({4, 4}, Qt::CopyAction, &data, Qt::LeftButton, Qt::NoModifier);
    QApplication::sendEvent(amount, &drop);
    EXPECT_EQ(amount->text(), shown);
    // Apples leave the field as it was and silent; the amount replaces 0.00 and is told like
    // typing.
    EXPECT_EQ(Heard().isEmpty(), amount->text() == "0.00") << "nobody has typed anything";
  }
}

TEST_F(BoundControls, TakeAmountsAsTheyAreCopied) {
  view->Edit();
  auto* amount = Get<QLineEdit>("AMOUNT");
  // A minus in front or behind and brackets all make an amount negative, and surplus decimals are
  // rounded. 123456789.05 has 12 characters and just fits the column. The cases after it are
  // refused, so they expect that same value again: one has a digit too many, the others a
  // misplaced comma, a line break, no figure or a word.
  const std::pair<const char*, double> kCases[] = {
      {"€23,456.70", 23456.7},
      {" \t23,456.70\u00a0€ \r\n", 23456.7},
      {"-€1,250", -1250},
      {"(€ 1,250.50)\n", -1250.5},
      {"€ 1,234.50-", -1234.5},
      {"1250.123456789012", 1250.12},
      {"€123,456,789.05", 123456789.05},  // has room only without its commas
      {"€1,234,567,890.05", 123456789.05},
      {"23,40 €", 123456789.05},
      {"1.234,56", 123456789.05},
      {"5\n6", 123456789.05},
      {"€", 123456789.05},
      {"5 apples", 123456789.05},
  };
  for (const auto& [copied, expected] : kCases) {
    amount->setFocus(Qt::TabFocusReason);
    amount->selectAll();
    QGuiApplication::clipboard()->setText(copied);
    QTest::keySequence(amount, QKeySequence::Paste);
    Get<QLineEdit>("NAME")->setFocus();
    EXPECT_EQ(view->Number("AMOUNT"), expected) << copied;
  }
  amount->setFocus(Qt::TabFocusReason);
  amount->selectAll();
  QTest::keyClicks(amount, " 1,2 3x456789012.5");
  // Typing filters single characters only; whether the commas and the length are right is decided
  // when the field is left.
  EXPECT_EQ(amount->text(), "1,23456789012.5") << "all that may be part of an amount";

  // Pasting into a figure adds only the digits and leaves the cursor behind them: €1 before 234.56
  // gives 1234.56, and the 9 then makes it 19234.56.
  for (const auto& [held, copied, expected] :
       {std::tuple("234.56", "€1", "19234.56"), {"2,345,678.05", "1", "192,345,678.05"}}) {
    amount->setText(held);
    amount->setCursorPosition(0);
    QGuiApplication::clipboard()->setText(copied);
    QTest::keySequence(amount, QKeySequence::Paste);
    QTest::keyClick(amount, '9');
    EXPECT_EQ(amount->text(), expected);
  }
  amount->setSelection(0, 2);
  // A swallowed key must not delete the marked text either.
  QTest::keyClick(amount, ' ');
  EXPECT_EQ(amount->text(), "192,345,678.05");
}

TEST_F(BoundControls, KeepAmountsWhoseCommasStandWhereNoThousandsEnd) {
  view->Edit();
  auto* amount = Get<QLineEdit>("AMOUNT");
  // The flag tells whether the text is taken. From "(500" on nothing is, so the -0.5 of the case
  // before stays held. Twelve digits would fit, but not with the minus sign.
  const std::tuple<const char*, double, bool> kCases[] = {
      {"1,234,567.89", 1234567.89, true},
      {"1,234,567.50-", -1234567.5, true},
      {"-1,234,567.89", -1234567.89, true},
      {"(1,234.50)", -1234.5, true},
      {".50-", -0.5, true},
      {"(500", -0.5, false},
      {"(123456789012)", -0.5, false},
      {"123456789012-", -0.5, false},
      {"1234,56", -0.5, false},
      {"1.234,56", -0.5, false},
      {"12,34,567", -0.5, false},
      {"0,684", -0.5, false},
      {"0,5", -0.5, false},
  };
  for (const auto& [typed, held, isRight] : kCases) {
    amount->setFocus(Qt::TabFocusReason);
    amount->selectAll();
    QTest::keyClicks(amount, typed);
    Get<QLineEdit>("NAME")->setFocus();
    EXPECT_EQ(view->Number("AMOUNT"), held) << typed;
    // The draft falls back on the held value as well and doesn't make a figure out of faulty text.
    EXPECT_EQ(set->Draft().Number("AMOUNT"), held) << typed;
    EXPECT_EQ(!set->Problem(), isRight) << typed;
    // Refused text stays exactly as typed so that it can be mended, while an amount that is taken
    // is shown anew in the field's own form.
    EXPECT_EQ(amount->text() == typed, !isRight) << typed;
  }
  EXPECT_EQ(set->Problem()->text, "'0,5' is not a valid amount");
  set->Show({"AMOUNT"}, false);
  EXPECT_FALSE(set->Problem()) << "nobody can mend it there";
  set->Show({"AMOUNT"});
  set->Enable({"AMOUNT"}, false);
  EXPECT_FALSE(set->Problem());
  // The faulty text was still there while the field was disabled, so its problem counts again.
  set->Enable({"AMOUNT"});
  EXPECT_TRUE(set->Problem());
}

TEST_F(BoundControls, TakeDatesWithoutSlashesAndKeepFaultyOnes) {
  view->Edit();
  auto* taken = Get<QLineEdit>("TAKEN");
  const auto type = [&](const char* text) {
    taken->setFocus(Qt::TabFocusReason);
    taken->selectAll();
    QTest::keyClicks(taken, text);
    Get<QLineEdit>("NAME")->setFocus();
    return taken->text();
  };
  EXPECT_EQ(type("05111998"), "05/11/1998");
  EXPECT_EQ(type("1/2/04"), "01/02/2004");
  EXPECT_EQ(type("31/02/2004"), "31/02/2004");
  EXPECT_EQ(set->Problem()->text, "'31/02/2004' is not a valid date");
  // Still the date from the line before, as 31 February was never written.
  EXPECT_EQ(view->Date("TAKEN"), QDate(2004, 2, 1));
  // What surrounds a date copied from a sheet, such as a tab, a line end, the next cell or a time,
  // is left off.
  for (const char* copied :
       {"31/12/2004\t100\n", "31/12/2004\r\n100", "31/12/2004,", "31/12/2004.", "31/12/2004 00:00\r\n"}) {
    taken->clear();
    QGuiApplication::clipboard()->setText(copied);
    taken->setFocus(Qt::TabFocusReason);
    taken->selectAll();
    QTest::keySequence(taken, QKeySequence::Paste);
    EXPECT_EQ(taken->text(), "31/12/2004");
  }
  // Places the cursor before the year. The clipboard still holds the last date, which goes in
  // whole and makes a plainly faulty text rather than one cut to a plausible date.
  taken->setCursorPosition(6);
  QTest::keySequence(taken, QKeySequence::Paste);
  EXPECT_EQ(taken->text(), "31/12/31/12/20042004") << "not the first of these years";
  taken->setText("31/12/2004");
  for (const char* other : {"12 Aug 1959", "\t12/08/1959", "12/08/1959, Cork"}) {
    // Marks the last two digits of the year. Were only as much pasted as fits there, "12" from
    // these texts would turn 2004 into 2012, so the paste has to be refused as a whole.
    taken->setSelection(8, 2);
    QGuiApplication::clipboard()->setText(other);
    QTest::keySequence(taken, QKeySequence::Paste);
    EXPECT_EQ(taken->text(), "31/12/2004") << "not in 2012 or 2020";
  }
  taken->clear();
  // An empty date is not a faulty one.
  EXPECT_FALSE(set->Problem());
}

TEST_F(BoundControls, AreFoundByNameAndPassedOverInOtherYears) {
  set->Enable({"NAME", "AMOUNT"}, false);
  EXPECT_FALSE(Get<QLineEdit>("NAME")->isEnabled());
  // A misspelt column name must fail loudly and not be passed over.
  EXPECT_THROW(set->Enable({"NOME"}), std::runtime_error);
  // Only the field for 2004 is there; the one from 2005 on was never built.
  EXPECT_EQ(panel->findChildren<QLineEdit*>("AMOUNT").size(), 1);
}
