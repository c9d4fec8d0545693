/*
 * Runs the letter list of the main menu against two real template files. A letter is merged with
 * Enter, the files the program would have launched are caught by a LaunchRecorder, and their RTF
 * is searched for who was written what. The pop-up menu decides whether the current client or a
 * batch is written to, and also adds and edits letters.
 */
#include "shell/letter_list.h"

#include <QtTest/QTest>

#include "platform/files/launch.h"
#include "platform/word/letter.h"
#include "shell/menu_window.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"
#include "windows/batch_files.h"

namespace {

/// The main menu at its letters, of which the practice has two.
struct ListOfLetters : WindowFixture {
  ListOfLetters() {
    QDir(folder).mkdir("letters");
    SetLetter("Reminder to «SURNAME»").Save("letters\\Reminder.doc");
    SetLetter("Thanks to «SURNAME»").Save("letters\\Thanks.doc");
    menu.show();
    menu.SelectNode("Letters");
  }

  QStringList Listed() const {
    QStringList names;
    for (int i = 0; i < list->count(); ++i) names << list->item(i)->text();
    return names;
  }
  QAction* InPopUp(const QString& text) const {
    for (QAction* action : list->actions()) {
      // Action texts can hold an & that marks the shortcut key, so it is taken out before
      // comparing.
      if (action->text().remove('&') == text) return action;
    }
    // Throwing names the entry that is lacking, where a null pointer would crash at the caller's
    // trigger().
    throw std::runtime_error("The pop-up menu lacks " + text.toStdString());
  }
  /// Presses Enter on a letter, and answers who is written what.
  QStringList Merge(const QString& letter) {
    list->setCurrentRow(int(Listed().indexOf(letter)));
    LaunchRecorder shown;
    QTest::keyClick(list, Qt::Key_Return);
    QStringList lines;
    for (const QString& file : shown.Started()) {
      const QString rtf = WordDocument::Open(file).Rtf();
      // The shortest match keeps one letter from swallowing the next, so "Thanks to Murphy" gives
      // "Thanks Murphy" and two merged letters give two lines.
      for (const auto& line : QRegularExpression(R"((Reminder|Thanks) to .*?(Murphy|Nolan|Walsh))").globalMatch(rtf))
        lines << line.captured(1) + ' ' + line.captured(2);
    }
    return lines;
  }

  TfrmDemoMenu1 menu;
  // Declared after menu because its initial value is looked up in it. Both exist before the
  // constructor body saves the letters, so the list has to pick those up later.
  QListWidget* list = menu.Find<QListWidget>("ListView_GenAd_Letters");
};

TEST_F(ListOfLetters, EnterWritesToTheCurrentClientOrToABatch) {
  BatchFolder()->Create(BatchTable("POST"), {{"REF_NO", 'C', 8}});
  for (const char* name : {"Walsh", "Nolan"}) {
    Add("GENINFO", {{"REF_NO", name}, {"SURNAME", name}});
    BatchFolder()->Append(BatchTable("POST"), Row{{"REF_NO", name}});
  }
  EXPECT_EQ(Merge("Thanks.doc"), QStringList("Thanks Murphy"));

  // Cancelling the choice of a batch must leave the current client as the addressee.
  InNextDialog([](Form& batches) { batches.Find<QPushButton>("bbtnCancel")->click(); });
  InPopUp("Batch")->trigger();
  EXPECT_TRUE(InPopUp("Current Client")->isChecked());
  InNextDialog([](Form& batches) { batches.Find<QPushButton>("bbtnOk")->click(); });
  InPopUp("Batch")->trigger();
  // Walsh went into the batch first, yet Nolan's letter is expected first.
  EXPECT_EQ(Merge("Reminder.doc"), QStringList({"Reminder Nolan", "Reminder Walsh"}));
  InPopUp("Current Client")->trigger();
  EXPECT_EQ(Merge("Reminder.doc"), QStringList("Reminder Murphy"));
  EXPECT_EQ(messages.Take(), QStringList());

  session.CurrentTaxYear.clear();
  EXPECT_EQ(Merge("Thanks.doc"), QStringList());
  EXPECT_EQ(messages.Take(), QStringList("Year not selected."));
}

TEST_F(ListOfLetters, ThePopUpMenuAddsAndEdits) {
  LaunchRecorder shown;
  // Row 1 is Thanks.doc. Once Fees.doc is added it moves to row 2, and Edit must still open
  // Thanks.doc, so the choice follows the letter and not the row.
  list->setCurrentRow(1);
  // Two answers are queued, one for each Add; the second meets the letter that the first has made.
  messages.Answer(QString("Fees")).Answer(QString("Fees"));
  InPopUp("Add")->trigger();
  EXPECT_EQ(Listed(), QStringList({"Fees.doc", "Reminder.doc", "Thanks.doc"}));
  InPopUp("Add")->trigger();
  EXPECT_EQ(messages.Take().last(), "There is already a letter of that name.");
  InPopUp("Edit")->trigger();
  EXPECT_EQ(shown.Started(), QStringList({"letters\\Fees.doc", "letters\\Thanks.doc"}));
}

}  // namespace
