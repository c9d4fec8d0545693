/*
 * Fills a read-only table with the sessions that the database reports, once on construction and
 * then every five seconds. Each refresh reads the sessions once and builds both the table and a
 * tab-separated text from them. The text is saved only when it differs from the last one that
 * reached the file.
 */
#include "shell/users_monitor.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"

static const FormClass<TfrmUsersMonitor> kClass("TfrmUsersMonitor");

TfrmUsersMonitor::TfrmUsersMonitor() : Form("Connected Users"), users_(new QTableWidget(0, 3)) {
  constexpr int kMilliseconds = 5000;
  users_->setObjectName("lvUsers");
  users_->setHorizontalHeaderLabels({"User", "Workstation", "Since"});
  users_->setEditTriggers(QAbstractItemView::NoEditTriggers);
  users_->setSelectionBehavior(QAbstractItemView::SelectRows);
  users_->horizontalHeader()->setStretchLastSection(true);
  users_->verticalHeader()->hide();
  auto* close = new QPushButton("&Close");
  auto* layout = new QVBoxLayout(this);
  layout->addWidget(users_);
  layout->addWidget(close, 0, Qt::AlignRight);
  setMinimumSize(460, 260);
  SetCancelButton(close);
  connect(close, &QPushButton::clicked, this, &Form::Close);

  // The window is the timer's parent, so the timer is deleted with it and no tick reaches a window
  // that is gone.
  auto* timer = new QTimer(this);
  connect(timer, &QTimer::timeout, this, &TfrmUsersMonitor::ReadUsers);
  timer->start(kMilliseconds);
  ReadUsers();
}

void TfrmUsersMonitor::ReadUsers() {
  const auto sessions = DatabaseAt(session.DBConnectStr)->Sessions();
  QString text;
  users_->setRowCount(static_cast<int>(sessions.size()));
  for (int row = 0; row < users_->rowCount(); ++row) {
    const Database::Session& user = sessions[row];
    const QStringList cells{user.user, user.workstation, user.since.toString("dd/MM/yyyy HH:mm")};
    for (int column = 0; column < cells.size(); ++column) {
      // The table owns its items and deletes the one that an item replaces, so repeated refreshes
      // don't pile them up.
      users_->setItem(row, column, new QTableWidgetItem(cells[column]));
    }
    text += cells.join('\t') + "\r\n";
  }
  if (text == written_) return;
  try {
    SaveFile(Paths::Resolve("monitor.txt"), text.toUtf8());
    // Set only after the save went through; otherwise the comparison above would skip the retry.
    written_ = text;
  } catch (const std::runtime_error&) {
    // The window shows the users all the same; the next refresh tries the file again.
  }
}
