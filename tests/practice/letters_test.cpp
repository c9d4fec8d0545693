/*
 * Checks letters from two sides: the values gathered for the chosen clients, and the files that
 * templates and merges leave in the letters folder. Clients or a batch are chosen first,
 * BuildMergeData then collects the rows, and GetValue reads a field by its name. MergeLetters
 * works on the template made by NewTemplate and leaves it protected, so EditTemplate has to come
 * before the next change to it.
 */
#include <unistd.h>

#include <filesystem>

#include "platform/files/launch.h"
#include "platform/word/letter.h"
#include "practice/letters/client_letter.h"
#include "shell/letter_list.h"
#include "tests/practice/practice_fixture.h"
#include "windows/batch_files.h"

namespace {

struct Letters : PracticeFixture {
  // PRACTAD2 is the only address line given, so the practice address has gaps to close.
  Letters() { database->Append("PRACTICE", {{"PRACTICE", "Egan & Co"}, {"PRACTAD2", "Cobh"}, {"PRACTPHONE", "021"}}); }
  LaunchRecorder programs;
};

}  // namespace

TEST_F(Letters, FiguresAndDatesAreThoseOfTheYear) {
  // The option picks the column behind PTaxDue: M takes PRE_TAX 11, Y NDISPLACED 22, N DISPLAC90
  // 33 and E DISPL105E 44. An empty option gives n/a for that field alone.
  const struct {
    const char *year, *option, *expected;
  } kCases[] = {
      {"99/00", "M", "06/04/1999|1st November 2000|£25,000|11.00|£ 7.50|£ -2.00"},
      {"00/01", "Y", "06/04/2000|1st November 2001|£25,000|22.00|£ 7.50|£ -2.00"},
      {"2001", "N", "06/04/2001|31st October 2002|€23,490|33.00|€ 7.50|€ -2.00"},
      {"2002", "E", "01/01/2002|31st October 2003|€31,750|44.00|€ 7.50|€ -2.00"},
      {"2003", "", "01/01/2003|31st October 2004|€31,750|n/a|€ 7.50|€ -2.00"},
      {"2004", nullptr, "01/01/2004|31st October 2005|€31,750|n/a|n/a|n/a"},
  };
  for (const auto& one : kCases) {
    // A null option stands for a year without a TAX1 row, where all three amounts become n/a.
    if (one.option) {
      Add("TAX1", {{"YEAR", one.year},
                   {"USE100", one.option},
                   {"PRE_TAX", 11},
                   {"NDISPLACED", 22},
                   {"DISPLAC90", 33},
                   {"DISPL105E", 44},
                   {"FIN_TAX", 7.5},
                   {"TAX_DUE", -2}});
    }
    TPTLetter letter(folder, one.year);
    letter.SelectedClients = {refNo};
    letter.BuildMergeData();
    QStringList values;
    for (const char* field : {"YEARSTART", "PRELIM", "BESLimit", "PTaxDue", "TaxPayable", "TaxLiability"})
      values << letter.GetValue(field);
    EXPECT_EQ(values.join('|'), one.expected);
  }
}

TEST_F(Letters, AmountsComeFromTaxAdminTooAndTheUserHearsOfMissingOnes) {
  taxYear = "2005";
  Select();
  Add("TAX1", {{"USE100", "M"}, {"PRE_TAX", 0}, {"FIN_TAX", 1000}, {"PTAX_PAID", 900}});
  Add("TAXADMIN", {{"PRELIM_R", 800}, {"PRELIM_P", 300}});
  TPTLetter letter(folder, taxYear);
  letter.SelectedClients = {refNo};
  letter.BuildMergeData();
  // PRE_TAX is 0, so 800 comes from PRELIM_R. The liability is 1000 less the 300 of PRELIM_P; the
  // 900 in PTAX_PAID isn't deducted.
  EXPECT_EQ(letter.GetValue("PTaxDue") + ' ' + letter.GetValue("TaxLiability"), "800.00 € 700.00");

  Add("GENINFO", {{"REF_NO", "NEW01"}});
  letter.SelectedClients << "NEW01";
  letter.NewTemplate("Reminder");
  letter.MergeLetters();
  const QString said = messages.Take().join('\n');
  // NEW01 has no tax rows and is named; the selected client has its amounts and isn't.
  EXPECT_TRUE(said.contains("NEW01") && !said.contains(refNo)) << qPrintable(said);
  letter.EditTemplate();  // the merge has protected it
  SetLetter("Dear «SALUTE»").Save("letters\\Reminder.doc");
  letter.MergeLetters();
  EXPECT_EQ(messages.Take(), QStringList()) << "it names no amount";
}

TEST_F(Letters, ABatchComesInTheOrderOfSurnamesWithoutEmptyLines) {
  Add("GENINFO", {{"REF_NO", "A"}, {"SURNAME", "Zorn"}, {"ADDRESS", "1 Hill"}, {"ADDRESS3", "Bray"}});
  Add("GENINFO", {{"REF_NO", "Z"}, {"SURNAME", "de Burca"}});
  BatchFolder()->Create("BATCHPOST", {{"REF_NO", 'C', 8}});
  // GONE has no client behind it.
  for (const char* ref : {"A", "GONE", "Z"}) BatchFolder()->Append("BATCHPOST", Row{{"REF_NO", ref}});
  TPTLetter letter(folder, taxYear);
  letter.SelectBatch("BATCHPOST");
  letter.BuildMergeData();
  ASSERT_EQ(letter.RowCount(), 3);
  // The missing ADDRESS2 leaves no blank line between the two parts.
  EXPECT_EQ(letter.GetValue("ADDRESS"), "1 Hill\r\nBray");
  EXPECT_EQ(letter.GetValue("PRACTICEADD"), "Cobh\r\nTel. 021");
  EXPECT_EQ(letter.GetValue("TaxAddress"), " ");
  EXPECT_EQ(letter.GetValue("SIGNATURE"), "Egan & Co");
}

TEST_F(Letters, ANewLetterHasEveryFieldAndCanBeEditedAfterAMerge) {
  const LetterFunctions& letters = TheLetterFunctions();
  const auto add = [&](const QString& name) {
    messages.Answer(name);
    letters.NewTemplate();
  };
  add("Thanks");
  EXPECT_EQ(WordDocument::Open("letters\\Thanks.doc").MergeFields().size(), 20);
  // THANKS differs from the existing name only in case; the other two contain a path separator.
  for (const char* name : {"THANKS", "..\\PT", "a/b"}) EXPECT_THROW(add(name), std::runtime_error) << name;

  letters.Merge("Thanks.doc", {});
  const WordDocument written = WordDocument::Open(programs.Started().last());
  // No field left and a client's name in the text tell the merged letter from its template.
  EXPECT_TRUE(written.MergeFields().isEmpty() && written.Rtf().contains("Murphy"));
  letters.EditTemplate("Thanks.doc");
  EXPECT_TRUE(QFile::permissions(folder + "/letters/Thanks.doc") & QFile::WriteOwner);
  EXPECT_TRUE(QFile::exists(folder + "/letters/ds.txt"));
}

TEST_F(Letters, AnotherAccountCanEditALetterAfterAMerge) {
  if (geteuid() != 0) GTEST_SKIP() << "only root can be somebody else for a moment";
  struct Plain : TLetter {
    // The names are set before the row is added, as the comma keeps the order.
    void BuildMergeData() override { SetFieldNames({"ID"}), AddRow(); }
  } letter;
  const QString path = folder + "/letters/Thanks.doc";
  // The other account has to be able to change files in this folder.
  std::filesystem::permissions(folder.toStdString(), std::filesystem::perms::all);
  letter.NewTemplate("Thanks");
  letter.MergeLetters();

  constexpr uid_t kNobody = 65534;
  // The saved user ID stays 0, which is what allows the return to root below.
  ASSERT_EQ(setresuid(kNobody, kNobody, 0), 0);
  // EXPECT rather than ASSERT, so that a failure still reaches the return to root.
  EXPECT_NO_THROW(letter.EditTemplate());
  EXPECT_TRUE(QFileInfo(path).isWritable());
  ASSERT_EQ(setresuid(0, 0, 0), 0);
  EXPECT_EQ(WordDocument::Open(path).MergeFields(), QStringList("ID"));
}

TEST_F(Letters, TheShippedOnesAskOnlyForFieldsThatExist) {
  const QDir shipped(QCoreApplication::applicationDirPath() + "/../samples/letters");
  TPTLetter letter(folder, taxYear);
  letter.BuildMergeData();
  // Without this count an empty folder would pass, as the loop would check nothing.
  ASSERT_EQ(shipped.entryList(QDir::Files).size(), 3);
  for (const QFileInfo& file : shipped.entryInfoList(QDir::Files)) {
    const WordDocument form = WordDocument::Open(file.filePath());
    EXPECT_GT(form.MergeFields().size(), 10);
    // Each known field is filled with its own name, so a field still left is one that the letter
    // doesn't supply.
    EXPECT_EQ(form.Merge({letter.FieldNames(), letter.FieldNames()}).MergeFields(), QStringList())
        << qPrintable(file.fileName());
  }
}
