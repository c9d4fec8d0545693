/*
 * Checks a query on the live rows of a client's year, which can be inserted and edited, and
 * queries built from SQL with bound values.
 */
#include "common/orvo_query.h"

#include "tests/support/client_fixture.h"

using OrvoQueryTest = ClientFixture;

TEST_F(OrvoQueryTest, ChangesLiveRowsOfATable) {
  const OrvoQueryPtr query = TheClientYear().OpenLive("STERLING");
  EXPECT_TRUE(query->Eof());
  // Without rows a known column reads as empty, while an unknown one throws.
  EXPECT_EQ(query->FieldByName("EXCHANGE").Text(), "");
  EXPECT_THROW(query->FieldByName("NO_SUCH"), std::exception);
  query->Insert();
  query->Set("EXCHANGE", 0.68);
  query->Post();
  // Post leaves the query on the new row, so Edit changes that one and the count stays 1.
  query->Edit();
  query->Set("EFF_RATE", 0.15);
  query->Post();

  query->SetRequestLive(false);
  query->Open();
  EXPECT_EQ(query->RecordCount(), 1);
  EXPECT_EQ(query->FieldByName("EXCHANGE").Number(), 0.68);
  EXPECT_THROW(query->Edit(), std::exception);
  query->Close();
  EXPECT_THROW(query->FieldByName("EXCHANGE"), std::exception);
}

TEST_F(OrvoQueryTest, BindsTheValuesOfItsSql) {
  Add("TRADE", {{"COMP_NAM", "O'Brien's"}, {"ADJ_PROFIT", 100}});
  Add("TRADE", {{"COMP_NAM", "Murphy Motors"}, {"ADJ_PROFIT", 20}});
  // A bound value needs no doubling of its apostrophe. The result is the number of rows changed.
  EXPECT_EQ(RunSQL(folder, "update TRADE set ADJ_PROFIT = ? where COMP_NAM = ?", {150, "O'Brien's"}), 1);
  TOrvoQuery query(folder);
  // Each part brings its own values, which fill the question marks in order. Only the trade raised
  // from 100 to 150 is above 50.
  query.AddSQL("select COMP_NAM, ADJ_PROFIT from TRADE");
  query.AddSQL("where REF_NO = ?", {refNo});
  query.AddSQL("and ADJ_PROFIT > ?", {50});
  query.Open();
  EXPECT_EQ(query.RecordCount(), 1);
  EXPECT_EQ(query.FieldByName("ADJ_PROFIT").Number(), 150);
}
