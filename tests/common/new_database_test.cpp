#include "common/new_database.h"

#include <gtest/gtest.h>

#include "common/schema.h"
#include "platform/tables/view.h"
#include "tests/support/test_database.h"

TEST(NewDatabase, OpensEveryTableByEachOfItsTags) {
  const TestDatabase database(TestDatabase::Demonstration);
  for (const QString& table : Schema::Tables()) {
    for (QString tag : Schema::TagsOf(table)) {
      if (tag.endsWith(u"nn")) tag.replace(tag.size() - 2, 2, u"04"_qs);
      View view(Database::At(database.Folder()), table);
      view.SetIndex(tag);
      EXPECT_NO_THROW(view.Open()) << qPrintable(table + u' ' + tag);
    }
  }
}

TEST(NewDatabase, HoldsTheFiguresOfTheYearsAndTheirReferenceCopy) {
  const QTemporaryDir place;
  const QString folder = place.filePath(u"practice"_qs);
  CreateDatabase(folder);
  for (const QString& part : {u""_qs, u"/cf-00-01/db"_qs}) {
    View figures(Database::At(folder + part), u"LIA_PARA"_qs);
    figures.Open();
    ASSERT_TRUE(figures.Locate({{"YEAR", "2004"}}));
    EXPECT_EQ(figures.Number("STAND_RATE"), 0.2);
    EXPECT_EQ(Database::At(folder + part)->Tables(), Schema::Tables());
  }
  EXPECT_THROW(CreateDatabase(folder), std::runtime_error);
}
