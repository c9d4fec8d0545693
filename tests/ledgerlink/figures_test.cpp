/*
 * Checks how ledger balances become the figures of a return and how enciphered fields are read.
 * Balances are signed, debits above zero and credits below, and a figure is named by table and
 * column. The helpers build such balances and write the worked-out amounts as one line of text to
 * compare.
 */
#include "ledgerlink/figures.h"

#include "ledgerlink/cipher.h"
#include "tests/support/client_fixture.h"

namespace {

// Splits "AP_ADD.DEPR" at the dot into table and column. The percentage stays at 100 unless a
// private share is tested.
ItemBalance Booked(const QString& figure, double balance, int percentage = 100) {
  return {{.table = figure.section('.', 0, 0), .column = figure.section('.', 1), .percentage = percentage}, balance};
}

QString Written(const std::vector<ItemBalance>& balances) {
  QStringList written;
  for (const auto& [table, figures] : WorkOutFigures(balances)) {
    for (const auto& [column, amount] : figures) written << column + ' ' + FormatFixed(amount);
  }
  return written.join(", ");
}

TEST(LinkFigures, TakeTheirSideOfTheLedger) {
  const struct {
    const char* figure;
    double ofDebit, ofCredit;
  } cases[] = {{"ACCINFO.SALES", 300, 300},   {"ACCINFO.CAPITAL", 300, -300},   {"ACCINFO.NETPROFIT", 0, 300},
               {"ACCINFO.NETLOSS", 300, 0},   {"ACCINFO.CDEBIT", 300, 0},       {"ACCINFO.CCREDIT", 0, 300},
               {"AP_LESS.INT_REC", 300, 300}, {"AP_PROFI.P_PER_AC", -300, 300}, {"AP_ADD.DEPR", 300, -300},
               {"AP_LESS.DISP_FA_P", 0, 300}, {"AP_LESS.DISP_INV_P", 0, 300},   {"AP_LESS.BAD_GEN_D", 0, 300},
               {"AP_LESS.OTH_GEN_D", 0, 300}};
  // The same amount goes in once as a debit and once as a credit. NETPROFIT, for one, gives 0 for
  // the debit of 300 and 300 for the credit.
  for (const auto& [figure, ofDebit, ofCredit] : cases) {
    const QString column = QString(figure).section('.', 1) + ' ';
    EXPECT_EQ(Written({Booked(figure, 300)}), column + FormatFixed(ofDebit));
    EXPECT_EQ(Written({Booked(figure, -300)}), column + FormatFixed(ofCredit));
  }
}

TEST(LinkFigures, ShowAPrivateShareWithItsChargeAlsoWhenItIsNothing) {
  // 25 percent of 400 is 100; charge, share and percentage are all written.
  EXPECT_EQ(Written({Booked("AP_ADD.LIGHT_NET", 400, 25)}), "LIGHT 400.00, LIGHT_NET 100.00, LIGHT_PER 25.00");
  EXPECT_EQ(Written({Booked("AP_ADD.REP_NET", 0, 25)}), "REPAIR 0.00, REP_NET 0.00, REP_PER 25.00");
  // Half of 2.01 is 1.005, which must round up to 1.01.
  EXPECT_EQ(Written({Booked("ACCINFO.MOTOREXP", 2.01, 50)}), "MOTOREXP 1.01");
}

TEST(LinkFigures, AddAnOverdraftToTheLoansInAnyOrder) {
  const ItemBalance overdraft = Booked("ACCINFO.CASHBANK", -500), loans = Booked("ACCINFO.LOANS", -2000);
  // The overdraft of 500 leaves the bank at 0 and raises the loans from 2000 to 2500, whichever
  // comes first.
  EXPECT_EQ(Written({overdraft, loans}), "CASHBANK 0.00, LOANS 2500.00");
  EXPECT_EQ(Written({loans, overdraft}), "CASHBANK 0.00, LOANS 2500.00");
  EXPECT_EQ(Written({overdraft}), "CASHBANK 0.00, LOANS 500.00");
  EXPECT_EQ(Written({Booked("ACCINFO.CASHBANK", 700)}), "CASHBANK 700.00");
}

TEST(PackageCipher, ReadsWholeBlocksAndAShortLastOne) {
  EXPECT_EQ(DecipherField("KEY", "?2UCNhX5pLc+iB19fpw=="), "Murphy & Sons");
  // Text without the leading question mark isn't enciphered and comes back as it is. Behind the
  // mark, missing padding or a character foreign to Base64 throws.
  EXPECT_EQ(DecipherField("KEY", "Murphy"), "Murphy");
  EXPECT_EQ(DecipherField("KEY", "?"), "");
  EXPECT_THROW(DecipherField("KEY", "?2UCNhX5pLc+iB19fpw"), std::runtime_error);
  EXPECT_THROW(DecipherField("KEY", "?2U*N"), std::runtime_error);
}

}  // namespace
