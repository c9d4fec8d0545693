/*
 * Tries out the mail merge table, and the showing, delivering and mailing of documents, on real
 * files. The fixture makes a temporary program folder and a table that looks for its template in
 * the subfolder letters. Names in the style of c:\temp go through Paths::Resolve before a test
 * looks at the file behind them. The recorders note what is started and told, so one has to exist
 * before the call it is to watch.
 */
#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/forms/messages.h"
#include "platform/word/deliver.h"
#include "platform/word/letter.h"
#include "platform/word/mail_merge_array.h"
#include "platform/word/rtf.h"

namespace {

class MailMergeArray : public testing::Test {
 protected:
  MailMergeArray() {
    Paths::SetProgramFolder(folder_.path());
    QDir(folder_.path()).mkdir("letters");
    table_.TemplateFolder = "letters";
    table_.TemplateName = "Reminder.doc";
  }

  // A file that can't be opened gives its name as the content, so a failed comparison says which
  // file was missing.
  static QByteArray Read(const QString& name) {
    QFile file(Paths::Resolve(name));
    return file.open(QFile::ReadOnly) ? file.readAll() : "missing: " + name.toUtf8();
  }

  QTemporaryDir folder_;
  TMailMergeArray table_;
};

TEST_F(MailMergeArray, WritesItsDataToTheByte) {
  table_.SetFieldNames({"A", "B", "C"});
  table_.AddRow();
  table_.SetValue("a", " x\"y ");
  table_.SetValue("B", " \t ");
  // The field "a" finds column A whatever the case. Its value loses the blanks at both ends and
  // its quote becomes a hyphen, blanks round a tab shrink to one space, and C, which was never
  // set, is written as empty quotes.
  EXPECT_EQ(Read(table_.WriteDataFile("c:\\temp\\page.txt")), "\"A\",\"B\",\"C\"\r\n\"x-y\",\" \",\"\"");

  // Of a name that stands twice the first column is meant; a value keeps its line breaks.
  table_.SetFieldNames({"A", "B", "a"});
  table_.AddRow();
  table_.SetValue("A", QString::fromUtf8("1 Main St\r\nCork €5"));
  // One row is expected, so setting new field names must drop the row added before. The euro sign
  // is the single byte 0x80 in Windows-1252; the literal is split after it because the hex escape
  // would otherwise swallow the 5.
  EXPECT_EQ(Read(table_.WriteDataFile()),
            "\"A\",\"B\",\"a\"\r\n\"1 Main St\r\nCork \x80"
            "5\",\"\",\"\"");
}

TEST_F(MailMergeArray, ReportsAnUnknownFieldAndGoesOn) {
  MessageRecorder messages;
  table_.SetFieldNames({"A"});
  table_.AddRow();
  table_.SetValue("Q", "1");
  EXPECT_EQ(table_.GetValue("q"), "");
  // The messages repeat the name as the caller wrote it, and the row, counted from 1, stays as it
  // was.
  EXPECT_EQ(messages.Texts(), QStringList({"\"Q\" Field Does Not Exist!", "\"q\" Field Does Not Exist!"}));
  EXPECT_EQ(table_.RowAsText(1), "\"\"");
}

TEST_F(MailMergeArray, MergesEveryRecordAndLeavesNothingBehind) {
  // Saved in lower case although the table asks for Reminder.doc: the merge must find its template
  // in spite of that.
  SetLetter(QString::fromUtf8("Dear «NAME»")).Save("letters\\reminder.doc");
  table_.SetFieldNames({"NAME"});
  for (const char* name : {"Ann", "Ben"}) {
    table_.AddRow();
    table_.SetValue("Name", name);
  }
  LaunchRecorder launches;
  table_.Merge();
  // The second merge finds number 1 taken and goes on to number 2 instead of writing over it.
  table_.Merge();
  EXPECT_EQ(launches.Started(), QStringList({"c:\\temp\\Reminder 1.doc", "c:\\temp\\Reminder 2.doc"}));
  const QByteArray letters = Read("c:\\temp\\Reminder 1.doc");
  EXPECT_TRUE(RtfCharacters(letters).endsWith("Dear AnnDear Ben"));
  // Two records share one document, so there is one section break between them and none after the
  // last.
  EXPECT_EQ(letters.count("\\sect\n"), 1);
  EXPECT_EQ(QDir(Paths::Resolve("c:\\temp")).entryList(QDir::Files).size(), 2);
}

TEST_F(MailMergeArray, ProtectsItsTemplateUnlessThatIsOpen) {
  SetLetter(QString::fromUtf8("Dear «NAME»")).Save("letters\\Reminder.doc");
  table_.SetFieldNames({"NAME"});
  table_.AddRow();
  const QString mark = Paths::Resolve("letters\\.~lock.Reminder.doc#");
  const auto canBeSavedAfterMerging = [&] {
    table_.MergeAndSave("c:\\temp\\merged.doc");
    return QFile::permissions(Paths::Resolve("letters\\Reminder.doc")).testFlag(QFile::WriteOwner);
  };
  // The order matters: with the mark there the merge leaves the template writable, and without it
  // the merge takes the owner's right to write away. The other way round, the file would already
  // be protected when the first check is made.
  SaveFile(mark, {});
  EXPECT_TRUE(canBeSavedAfterMerging());
  QFile::remove(mark);
  EXPECT_FALSE(canBeSavedAfterMerging());
}

TEST_F(MailMergeArray, AnOpenDocumentIsShownAsANumberedCopy) {
  // A mark belongs to a document by its name: either the whole name between ".~lock." and "#", or
  // "~$" in place of the first letter of "compute" and the first two of the longer name. The third
  // case gets number 2 because "compute 1.rtf" is still there from the second.
  const struct {
    QString document, mark, shown;
  } kCases[] = {
      {"compute.rtf", ".~lock.other.rtf#", "compute.rtf"},
      {"compute.rtf", ".~lock.compute.rtf#", "compute 1.rtf"},
      {"compute.rtf", "~$ompute.rtf", "compute 2.rtf"},
      {"Form 11-MURPHY01.doc", "~$rm 11-MURPHY01.doc", "Form 11-MURPHY01 1.doc"},
  };
  for (const auto& one : kCases) {
    const QString path = "C:\\temp\\" + one.document, mark = Paths::Resolve("C:\\temp\\" + one.mark);
    SetLetter(one.shown).Save(path);
    SaveFile(mark, {});
    LaunchRecorder launches;
    // Showing may start a numbered copy, but editing must start the document itself even while the
    // mark is there.
    ShowDocument(path);
    EditDocument(path);
    QFile::remove(mark);
    const QString shown = launches.Started().value(0);
    EXPECT_EQ(QFileInfo(Paths::Resolve(shown)).fileName(), one.shown);
    EXPECT_TRUE(RtfCharacters(Read(shown)).endsWith(one.shown)) << "the latest text";
    EXPECT_EQ(launches.Started().value(1), path);
  }
}

TEST_F(MailMergeArray, ADocumentMadeAnewReplacesOnlyWhatNobodyChanged) {
  const QString path = "C:\\compute.rtf", file = Paths::Resolve(path);
  LaunchRecorder launches;
  MessageRecorder messages;
  // Both beginnings count as the program's own work, so delivery replaces these files without
  // keeping a copy.
  for (const char* beginning : {"\\uc1", ""}) {  // of older releases
    SaveFile(file, "{\\rtf1\\ansi\\ansicpg1252" + QByteArray(beginning) +
                       "\\deff0{\\fonttbl{\\f0 Arial;}}\\pard Profit\\par}");
    DeliverDocument(SetLetter("The first"), path);
  }
  DeliverDocument(SetLetter("The next"), path);
  EXPECT_EQ(QFileInfo(file).dir().entryList(QDir::Files), QStringList("compute.rtf"));

  const QByteArray ours = BytesOfFile(file);
  // The first change keeps the beginning and the length of the file, so neither is enough to tell
  // that somebody has edited it. An empty file counts as changed too.
  const QByteArray changed[] = {
      QByteArray(ours).replace("next", "last"),  // by a program that keeps what it doesn't know
      "{\\rtf1\\ansi\\deff3\\adeflang1025\n{\\fonttbl}Saved by a word processor}",
      "",
  };
  for (int i = 0; i < int(std::size(changed)); ++i) {
    const QString copy = QFileInfo(file).dir().filePath(QString("compute %1.rtf").arg(i + 1));
    SaveFile(file, changed[i]);
    DeliverDocument(SetLetter("The next"), path);
    EXPECT_EQ(BytesOfFile(copy), changed[i]);
    // The same letter delivered again must give the same bytes.
    EXPECT_EQ(BytesOfFile(file), ours);
    EXPECT_TRUE(messages.Take().join('\n').contains(copy));
  }
}

TEST_F(MailMergeArray, MailGoesOutByTheDesktopWhichSaysLaterThatItCant) {
  // The captures take both values now, before the test changes them.
  const auto restore = qScopeGuard([path = qgetenv("PATH"), desktop = qgetenv("XDG_CURRENT_DESKTOP")] {
    qputenv("PATH", path);
    qputenv("XDG_CURRENT_DESKTOP", desktop);
  });
  const QString tool = folder_.filePath("xdg-email"), document = folder_.filePath("return.doc");
  // Writes the desktop name and its arguments to the file log in its own folder. The last command
  // sets the exit code, which reports failure for XFCE alone.
  SaveFile(tool, "#!/bin/sh\necho $XDG_CURRENT_DESKTOP $* >> ${0%/*}/log\n[ $XDG_CURRENT_DESKTOP != XFCE ]\n");
  QFile::setPermissions(tool, QFile::ReadOwner | QFile::ExeOwner);
  // The folder goes in front, so this tool is found before an installed one.
  qputenv("PATH", QFile::encodeName(folder_.path()) + ':' + qgetenv("PATH"));
  MessageRecorder messages;
  // The tool is told GNOME:KDE on a KDE desktop, while XFCE is passed on unchanged.
  for (const auto& [desktop, told] : {std::pair("KDE", "GNOME:KDE"), {"XFCE", "XFCE"}}) {
    qputenv("XDG_CURRENT_DESKTOP", desktop);
    MailDocument(document, "Form-11 2004");
    const QString call = QString("%1 --subject Form-11 2004 --attach %2\n").arg(told, document);
    EXPECT_TRUE(QTest::qWaitFor([&] { return Read("log").endsWith(call.toUtf8()); }));
  }
  // The failure is known only once the tool has ended, so the event loop has to run until then.
  // The single message also shows that the KDE call raised none.
  EXPECT_TRUE(QTest::qWaitFor([&] { return !messages.Texts().isEmpty(); }));
  EXPECT_EQ(messages.Texts(),
            QStringList("No mail program was found. Please send the document " + document + " yourself."));
}

}  // namespace
