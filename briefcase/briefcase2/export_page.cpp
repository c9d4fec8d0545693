/*
 * Lets the user move clients between two lists, and saves a briefcase file for each selected one.
 * Prepare has to run before a click, as it sets the database, the folder and the mode that the
 * other methods go by. ExportClick checks the choice and hands the years to Export, which does a
 * step for each client through Run and Attempt. When archiving by year, the saved years are
 * deleted either right after each file or in a second run over the files that were saved. Clients
 * who failed are read from leftOut_ at the end.
 */
#include "briefcase/briefcase2/export_page.h"

#include "briefcase/exchange/briefcase_file.h"
#include "briefcase/exchange/old_years.h"
#include "platform/forms/icons.h"
#include "platform/forms/messages.h"
#include "platform/tables/sql.h"

namespace {

// Every text starts with an empty one, so this finds all lines. The result is a list of its own,
// so Move can take lines out of the widget while it goes through them.
QList<QListWidgetItem*> LinesOf(const QListWidget* list) { return list->findItems({}, Qt::MatchStartsWith); }
QString RefNoOf(const QListWidgetItem* line) { return line->data(Qt::UserRole).toString(); }

QString Clock(const QDateTime& time = QDateTime::currentDateTime()) { return time.toString("HH:mm:ss"); }
// Adds whole seconds to midnight: 3725000 milliseconds are 3725 seconds, shown as "01:02:05".
QString Duration(qint64 milliseconds) { return QTime(0, 0).addSecs(int(milliseconds / 1000)).toString("HH:mm:ss"); }
qint64 Since(const QDateTime& time) { return time.msecsTo(QDateTime::currentDateTime()); }

}  // namespace

ExportPage::ExportPage() {
  auto* sheet = new QVBoxLayout;
  sheet->addLayout(MakeLists(), 3);
  sheet->addLayout(MakeYearsAndStatistics(), 2);
  Arrange(sheet, export_);
  AddSuspend("bbtnSuspendExport");
}

QLayout* ExportPage::MakeLists() {
  for (QListWidget* list : {all_, selected_}) {
    // Prepare pads the reference and the name with spaces, and those columns line up only in a
    // fixed font.
    list->setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
    list->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    list->setTextElideMode(Qt::ElideNone);
    connect(list, &QListWidget::itemDoubleClicked, this, [this](QListWidgetItem* line) { Move({line}); });
  }
  // The Move button takes the selected lines of this list, so several can be marked here. Clients
  // go back by a double-click or all together.
  all_->setSelectionMode(QAbstractItemView::ExtendedSelection);
  QPushButton* some = Button("bbtnSelectExport", "Move", [this] { Move(all_->selectedItems()); });
  QPushButton* there = Button("bbtnSelectAllExport", "All", [this] { Move(LinesOf(all_)); });
  QPushButton* back = Button("bbtnRemoveAllExport", "All", [this] { Move(LinesOf(selected_)); });
  some->setIcon(Icon("next"));
  there->setIcon(Icon("last"));
  back->setIcon(Icon("first"));
  auto* lists = new QHBoxLayout;
  lists->addLayout(Titled("Select clients to export (double-click)", {all_, allCount_}), 1);
  lists->addLayout(Between({some, there, back}));
  lists->addLayout(Titled("The clients in this listbox will be exported.", {selected_, selectedCount_}), 1);
  return lists;
}

QLayout* ExportPage::MakeYearsAndStatistics() {
  auto* panel = new QWidget;
  auto* ofPanel = new QVBoxLayout(panel);
  ofPanel->setContentsMargins({});
  ofPanel->addWidget(years_);
  ofPanel->addWidget(
      Button("btnSelectExist", "Select records that exist in these years only.", [this] { SelectExistClick(); }));
  years_->setWrapping(true);
  years_->setResizeMode(QListView::Adjust);
  years_->setSpacing(2);
  QSizePolicy keepsItsRoom = panel->sizePolicy();
  // The hidden panel keeps its place in the grid, so the other fields don't jump when Select By
  // Year is switched.
  keepsItsRoom.setRetainSizeWhenHidden(true);
  panel->setSizePolicy(keepsItsRoom);
  panel->hide();
  connect(byYear_, &QCheckBox::toggled, panel, &QWidget::setVisible);
  batchDelete_->setChecked(true);
  statistics_->setReadOnly(true);

  auto* grid = new QGridLayout;
  grid->addWidget(byYear_, 0, 0);
  grid->addWidget(batchDelete_, 0, 1);
  grid->addWidget(panel, 1, 0);
  grid->addWidget(statistics_, 1, 1);
  grid->setColumnStretch(0, 2);
  grid->setColumnStretch(1, 3);
  return grid;
}

void ExportPage::Prepare(std::shared_ptr<Database> database, const QString& filesFolder, bool isArchiving) {
  database_ = std::move(database);
  filesFolder_ = filesFolder;
  isArchiving_ = isArchiving;
  export_->setText(isArchiving ? "Delete" : "Export");
  statistics_->clear();
  // All years start ticked, which ExportClick treats like no choice of years until one is
  // unticked.
  years_->Fill(*database_, Qt::Checked);
  all_->clear();
  selected_->clear();
  for (const auto clients = Select(*database_, "SELECT REF_NO, NAME FROM GENINFO"); !clients->Eof(); clients->Next()) {
    const QString refNo = clients->Text("REF_NO"), name = clients->Text("NAME");
    // The reference fills 14 places and the name 36, where a longer name is cut. The data under
    // UserRole holds the reference without padding, and RefNoOf reads that and not the text.
    auto* line = new QListWidgetItem(refNo.leftJustified(14) + name.leftJustified(36, ' ', true), all_);
    line->setData(Qt::UserRole, refNo);
  }
  allCount_->setText(QString("%1 clients").arg(all_->count()));
  // Moves nobody, but sorts the lists and sets the count and the Batch Delete box for the new
  // mode.
  Move({});
}

// Each line goes to whichever list it isn't in, so one method serves both directions. takeItem
// gives up the line and addItem makes the other list its owner.
void ExportPage::Move(const QList<QListWidgetItem*>& lines) {
  for (QListWidgetItem* line : lines) {
    QListWidget* from = line->listWidget();
    (from == all_ ? selected_ : all_)->addItem(from->takeItem(from->row(line)));
  }
  for (QListWidget* list : {all_, selected_}) list->sortItems();
  selectedCount_->setText(QString("%1 clients selected.").arg(selected_->count()));
  // The box is offered when archiving with every client selected. Export tests the same again,
  // because a hidden box stays checked.
  batchDelete_->setVisible(isArchiving_ && all_->count() == 0);
}

void ExportPage::SelectExistClick() {
  if (years_->Ticked().isEmpty()) return;
  // One row in MAR_STAT for one of the ticked years is enough to be chosen, and the set keeps a
  // client once however many rows he has.
  QSet<QString> clients;
  for (const QString& year : years_->Ticked()) {
    const auto rows = Select(*database_, "SELECT REF_NO FROM MAR_STAT WHERE YEAR = ?", {year});
    for (; !rows->Eof(); rows->Next()) clients << rows->Text("REF_NO");
  }
  // Everybody goes back first, so the button replaces the selection instead of adding to it, and
  // those selected before are judged too.
  Move(LinesOf(selected_));
  QList<QListWidgetItem*> lines = LinesOf(all_);
  lines.removeIf([&](const QListWidgetItem* line) { return !clients.contains(RefNoOf(line)); });
  Move(lines);
}

void ExportPage::ExportClick() {
  const bool isByYear = byYear_->isChecked();
  if (isArchiving_ && !isByYear && all_->count() == 0) {
    return ShowMessage("You are not allowed delete all clients from the system.");
  }
  if (selected_->count() == 0) return ShowMessage("No clients selected.");
  if (isByYear && years_->Ticked().isEmpty()) return ShowMessage("You must select at least one year");
  // With all years ticked an empty list is passed, which stands for whole clients. With two of
  // five ticked, those two are passed.
  Export(isByYear && !years_->AreAllTicked() ? years_->Ticked() : QStringList());

  if (leftOut_.isEmpty()) return;
  const QString heading = isArchiving_ ? "Left out, with nothing deleted:" : "Left out:";
  statistics_->appendPlainText('\n' + heading + '\n' + leftOut_.join('\n'));
  TellWhoWasLeftOut(heading);
}

void ExportPage::Export(const QStringList& years) {
  const QString stopQuestion = "Do you want to stop the exporting of clients at this time?";
  // An empty list means whole clients, and then nothing is deleted even when archiving.
  const bool deletes = isArchiving_ && !years.isEmpty();
  const bool deletesAtTheEnd = deletes && batchDelete_->isChecked() && all_->count() == 0;
  const int count = selected_->count();
  // Filled as files are written. The second run goes through this list, so it deletes nothing of a
  // client whose file failed.
  QList<std::pair<QString, QString>> saved;  // client and file
  const auto halted = [&] {
    statistics_->appendPlainText("\nPROCESS HALTED AT " + Clock());
    if (!saved.isEmpty()) statistics_->appendPlainText("Last file exported was " + saved.last().second);
  };

  started_ = QDateTime::currentDateTime();
  const auto exportClient = [&](int line) {
    const QString refNo = RefNoOf(selected_->item(line));
    Attempt(refNo, [&] {
      // The entry is added after the save has returned. If packing or saving throws, the step ends
      // here, before the deletion.
      saved.emplaceBack(refNo, SaveBriefcaseIn(filesFolder_, Pack(*database_, refNo, years)));
      if (deletes && !deletesAtTheEnd) DeleteArchivedYears(*database_, saved.last().second);
    });
    ShowStatistics(line + 1, count);
  };
  // Stopping the first run also skips the batch deletion, so the files saved so far stay and the
  // database keeps its years.
  if (!Run(count, stopQuestion, exportClient)) return halted();
  statistics_->setPlainText(QString("Started at %1\nProcessed %2 records in %3")
                                .arg(Clock(started_))
                                .arg(count)
                                .arg(Duration(Since(started_))));

  if (deletesAtTheEnd) {
    const QDateTime begun = QDateTime::currentDateTime();
    const auto deleteYears = [&](int client) {
      Attempt(saved[client].first, [&] { DeleteArchivedYears(*database_, saved[client].second); });
    };
    if (!Run(int(saved.size()), stopQuestion, deleteYears)) return halted();
    statistics_->appendPlainText("Batch deleting of previous years data took " + Duration(Since(begun)));
  }
  statistics_->appendPlainText("Finished at " + Clock());
  if (isArchiving_ && !deletes) statistics_->appendPlainText("Nothing was deleted: that takes a choice of some years.");
  // When somebody was left out, ExportClick shows the names in place of this message.
  if (leftOut_.isEmpty()) ShowMessage("Done");
}

// `done` must be at least 1, since it divides. With 10 of 40 clients done in 60 seconds the
// average is 6 seconds and the rest is put at 60 * 30 / 10 = 180 seconds. The text replaces the
// one of the client before.
void ExportPage::ShowStatistics(int done, int all) {
  const qint64 elapsed = Since(started_);
  statistics_->setPlainText(QStringList{
      "Started at " + Clock(started_),
      QString("Processed %1/%2 records in %3").arg(done).arg(all).arg(Duration(elapsed)),
      "Average time per client: " + Duration(elapsed / done),
      "Estimated remaining time: " + Duration(elapsed * (all - done) / done),
  }
                                .join('\n'));
}
