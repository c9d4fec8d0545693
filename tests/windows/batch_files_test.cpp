/*
 * Drives the batch window and then the batch picker through their own controls. The first dialog
 * tries three names and ticks clients. The second picks the batch, whose table name the session
 * keeps and the test opens to count its rows.
 */
#include "windows/batch_files.h"

#include "common/orvo_query.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "tests/support/client_fixture.h"
#include "tests/support/dialogs.h"

namespace {

TEST_F(SessionFixture, ClientBatchesAreKeptAndPicked) {
  const QString before = Paths::ProgramFolder();
  // Put back however the test ends, since the setting outlives the test.
  const auto restore = qScopeGuard([&] { Paths::SetProgramFolder(before); });
  Paths::SetProgramFolder(folder);
  database.AddClient("MURPHY01", "2004");
  database.AddClient("NOLAN01", "2004");
  MessageRecorder messages;

  InNextDialog([&](Form& batches) {
    // One answer for each click: the first name is refused for its characters, the second is
    // taken, and the third differs from it only in case and counts as the same.
    messages.Answer("../x").Answer("Landlords").Answer("landlords");
    for (int i = 0; i < 3; ++i) batches.Find<QPushButton>("sbtnAdd")->click();
    auto* clients = batches.Find<QListWidget>("lstClients");
    clients->item(0)->setCheckState(Qt::Checked);
    clients->item(1)->setCheckState(Qt::Checked);
    // Unticking must take the row out again, so only the second client is left.
    clients->item(0)->setCheckState(Qt::Unchecked);
  });
  OpenModalForm("TfrmbatchFiles");
  EXPECT_EQ(messages.Take(), QStringList({"Name:", "A batch's name has up to 20 letters and digits.",
                                          "Name:", "Name:", "There is already a batch of that name."}));

  InNextDialog([](Form& select) { select.Find<QPushButton>("bbtnOk")->click(); });
  OpenModalForm("TFrmSelectBatch");
  const OrvoQueryPtr rows = OpenWholeTable(session.SelectedBatch, "..\\kestra2000\\batch");
  EXPECT_EQ(rows->RecordCount(), 1);
  EXPECT_EQ(rows->FieldByName("REF_NO").Text(), "NOLAN01");
}

}  // namespace
