/*
 * Keeps batches of clients, each in a table of its own in a shared folder. FormCreate loads the
 * clients once, ListAll loads the batches and selects one, and ShowMembers sets the ticks from
 * that one's table. Toggle writes a tick to the table at once and has the members read back, so
 * the window shows what is stored. While code fills the client list its signals are blocked, or
 * the changes would pass for the user's.
 */
#include "windows/batch_files.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "platform/tables/sql.h"

static const FormClass<TfrmbatchFiles> kClass("TfrmbatchFiles");

namespace {

// The item keeps the bare REF_NO under this role, because its text mixes name and number.
constexpr int kRefNoRole = Qt::UserRole;
const QString kPrefix = "BATCH";

}  // namespace

std::shared_ptr<Database> BatchFolder() {
  const QString folder = Paths::Resolve("BATCH");
  MakeSharedFolder(folder);
  return Database::At(folder);
}

QStringList ListBatches() {
  QStringList names;
  for (const QString& table : BatchFolder()->Tables()) {
    // The prefix is matched in any case and cut off: "BATCHSmith" is listed as "Smith", and
    // BatchTable puts the prefix back.
    if (table.startsWith(kPrefix, Qt::CaseInsensitive)) names << table.mid(kPrefix.size());
  }
  names.sort(Qt::CaseInsensitive);
  return names;
}

QString BatchTable(const QString& name) { return kPrefix + name; }

TfrmbatchFiles::TfrmbatchFiles()
    : Form("Client Batches"), batches_(new QListWidget), clients_(new QListWidget), count_(new QLabel) {
  auto* search = new QLineEdit;
  auto* add = new QPushButton("&New");
  auto* remove = new QPushButton("&Delete");
  auto* close = new QPushButton("&Close");
  batches_->setObjectName("lstBatches");
  clients_->setObjectName("lstClients");
  search->setObjectName("edtSearch");
  search->setPlaceholderText("Find a client");
  search->setClearButtonEnabled(true);
  add->setObjectName("sbtnAdd");
  remove->setObjectName("sbtnDelete");
  close->setObjectName("sbtnClose");

  auto* layout = new QGridLayout(this);
  layout->addWidget(new QLabel("Batches"), 0, 0, 1, 2);
  layout->addWidget(batches_, 1, 0, 1, 2);
  layout->addWidget(add, 2, 0);
  layout->addWidget(remove, 2, 1);
  layout->addWidget(search, 0, 2, 1, 2);
  layout->addWidget(clients_, 1, 2, 1, 2);
  layout->addWidget(count_, 2, 2);
  layout->addWidget(close, 2, 3, Qt::AlignRight);
  layout->setColumnStretch(2, 1);
  setMinimumSize(640, 420);
  SetCancelButton(close);

  connect(batches_, &QListWidget::currentRowChanged, this, &TfrmbatchFiles::ShowMembers);
  connect(clients_, &QListWidget::itemChanged, this, &TfrmbatchFiles::Toggle);
  connect(search, &QLineEdit::textChanged, this, &TfrmbatchFiles::Narrow);
  connect(add, &QPushButton::clicked, this, &TfrmbatchFiles::NewClick);
  connect(remove, &QPushButton::clicked, this, &TfrmbatchFiles::DeleteClick);
  connect(close, &QPushButton::clicked, this, &Form::Close);
}

void TfrmbatchFiles::FormCreate() {
  // Setting data on an item that is already in the list emits itemChanged, which would call Toggle
  // before a batch is selected.
  const QSignalBlocker notTyped(clients_);
  const OrvoQueryPtr clients =
      OpenSQLQuery("SELECT REF_NO, NAME FROM GENINFO ORDER BY upper(SURNAME), upper(NAME)", session.DBConnectStr);
  for (; !clients->Eof(); clients->Next()) {
    const QString refNo = clients->FieldByName("REF_NO").Text();
    auto* line = new QListWidgetItem(clients->FieldByName("NAME").Text() + "  (" + refNo + ")", clients_);
    line->setData(kRefNoRole, refNo);
  }
  ListAll();
}

void TfrmbatchFiles::ListAll(const QString& selected) {
  batches_->clear();
  batches_->addItems(ListBatches());
  // MatchFixedString ignores case, so a new batch is found even if its table is listed in other
  // letters. With no match the first row is taken.
  const auto found = batches_->findItems(selected, Qt::MatchFixedString);
  batches_->setCurrentRow(found.isEmpty() ? 0 : batches_->row(found.first()));
  // Called outright because without any batch no row gets selected and no signal comes, yet the
  // ticks and the count must still be set.
  ShowMembers();
}

// With no batch selected the set stays empty: all ticks go, the count is 0 and the list is
// disabled.
void TfrmbatchFiles::ShowMembers() {
  QSet<QString> members;
  if (batches_->currentItem()) {
    const OrvoQueryPtr rows = OpenWholeTable(BatchTable(batches_->currentItem()->text()), BatchFolder()->Folder());
    for (; !rows->Eof(); rows->Next()) members << rows->FieldByName("REF_NO").Text();
  }
  const QSignalBlocker notTyped(clients_);
  for (int i = 0; i < clients_->count(); ++i) {
    QListWidgetItem* client = clients_->item(i);
    client->setCheckState(members.contains(client->data(kRefNoRole).toString()) ? Qt::Checked : Qt::Unchecked);
  }
  // Toggle relies on this: it uses the current batch without testing that there is one.
  clients_->setEnabled(batches_->currentItem() && !session.DBReadOnly);
  // Counts the different REF_NOs in the table, including those of clients who aren't in the list.
  count_->setText(QString("%1 in this batch").arg(members.size()));
}

void TfrmbatchFiles::Toggle(const QListWidgetItem* client) {
  const QString table = BatchTable(batches_->currentItem()->text());
  const QString refNo = client->data(kRefNoRole).toString();
  try {
    // Deleted whichever way the tick went: unticking needs no more than this, and ticking can't
    // leave a second row for the client.
    Execute(*BatchFolder(), QString("DELETE FROM \"%1\" WHERE REF_NO = ?").arg(table), {refNo});
    if (client->checkState() == Qt::Checked) {
      const OrvoQueryPtr name =
          OpenSQLQuery("SELECT NAME FROM GENINFO WHERE REF_NO = ?", session.DBConnectStr, {refNo});
      BatchFolder()->Append(table, {{"REF_NO", refNo}, {"CLIENT_NAM", name->FieldByName("NAME")}, {"SELECTED", true}});
    }
  } catch (const std::exception& error) {
    ShowError(error.what());
  }
  // Runs after an error too, which sets the tick back to what the table holds.
  ShowMembers();
}

void TfrmbatchFiles::Narrow(const QString& text) {
  for (int i = 0; i < clients_->count(); ++i) {
    // Only hides lines, so ticks stay as they are. The text holds name and number, so either can
    // be searched for, and an empty search shows everyone.
    clients_->item(i)->setHidden(!clients_->item(i)->text().contains(text.trimmed(), Qt::CaseInsensitive));
  }
}

void TfrmbatchFiles::NewClick() {
  const std::optional<QString> name = AskText("New batch", "Name:");
  if (!name) return;
  // The name becomes part of a table's name and of the SQL text in Toggle, so quotes, blanks and
  // dots are kept out.
  static const QRegularExpression valid("^[A-Za-z0-9_]{1,20}$");
  if (!valid.match(*name).hasMatch()) {
    ShowMessage("A batch's name has up to 20 letters and digits.");
  } else if (BatchFolder()->Has(BatchTable(*name))) {
    ShowMessage("There is already a batch of that name.");
  } else {
    // Toggle fills exactly these three columns, so the two must change together.
    BatchFolder()->Create(BatchTable(*name), {{"REF_NO", 'C', 8}, {"CLIENT_NAM", 'C', 36}, {"SELECTED", 'L', 1}});
    ListAll(*name);
  }
}

void TfrmbatchFiles::DeleteClick() {
  const QListWidgetItem* batch = batches_->currentItem();
  if (!batch || !AskYesNo(QString("Delete the batch %1?").arg(batch->text()))) return;
  // The item is needed up to here; ListAll clears the list and deletes it.
  BatchFolder()->Drop(BatchTable(batch->text()));
  ListAll();
}
