/*
 * Gives the administrator's pages their common layout and a loop for long jobs, and fills the
 * lists of years and clients. Arrange has to come before AddSuspend, which adds to the row that
 * Arrange made, and Run needs the progress bar and the button of AddSuspend. Run calls a step for
 * each item of a job; a step that goes through Attempt leaves its error in leftOut_ instead of
 * ending the job, and TellWhoWasLeftOut shows what has gathered there.
 */
#include "briefcase/briefcase2/administrator_page.h"

#include "briefcase/exchange/old_years.h"
#include "common/tax_years.h"
#include "platform/forms/form.h"
#include "platform/forms/messages.h"
#include "platform/tables/sql.h"

QPushButton* AdministratorPage::Button(const char* name, const QString& caption, std::function<void()> click) {
  QPushButton* button = MakeButton(name, caption);
  // Errors are caught here, because an exception mustn't pass through Qt's signal handling.
  connect(button, &QPushButton::clicked, this, [click = std::move(click)] {
    try {
      click();
    } catch (const std::exception& error) {
      ShowError(QString::fromUtf8(error.what()));
    }
  });
  return button;
}

QLayout* AdministratorPage::Titled(const QString& title, const QList<QWidget*>& controls) {
  auto* column = new QVBoxLayout;
  column->addWidget(new QLabel(title));
  for (QWidget* control : controls) column->addWidget(control);
  return column;
}

QLayout* AdministratorPage::Between(const QList<QWidget*>& buttons) {
  auto* column = new QVBoxLayout;
  column->addStretch();
  for (QWidget* button : buttons) column->addWidget(button);
  column->addStretch();
  return column;
}

void AdministratorPage::Arrange(QLayout* sheet, QPushButton* start) {
  auto* controls = new QWidget;
  controls->setLayout(sheet);
  sheet->setContentsMargins({});
  QPushButton* back = Button("cmdBack", "&Back", [this] { GoBack(); });
  // The Suspend button isn't among these, as it has to work during a run.
  barredInARun_ = {controls, back};
  foot_ = new QHBoxLayout;
  foot_->addWidget(back);
  foot_->addStretch();
  if (start) {
    foot_->addWidget(start);
    barredInARun_ << start;
  }
  auto* layout = new QVBoxLayout(this);
  layout->setContentsMargins({});
  layout->addWidget(controls, 1);
  layout->addLayout(foot_);
}

void AdministratorPage::AddSuspend(const char* name) {
  progress_ = new QProgressBar;
  suspend_ = Button(name, "&Suspend", [this] { Suspend(); });
  foot_->insertWidget(1, progress_, 1);
  foot_->addWidget(suspend_);
  progress_->hide();
  suspend_->setEnabled(false);
}

// Asks Run to stop. It assigns and returns whether a run is going on, so outside one it requests
// nothing and gives false.
bool AdministratorPage::Suspend() { return isSuspended_ = isRunning_; }

bool AdministratorPage::Run(int count, const QString& stopQuestion, const std::function<void(int)>& step) {
  const auto setRunning = [this](bool isRunning) {
    isRunning_ = isRunning;
    isSuspended_ = false;
    progress_->setValue(0);
    progress_->setVisible(isRunning);
    suspend_->setEnabled(isRunning);
    for (QWidget* control : barredInARun_) control->setEnabled(!isRunning);
  };
  setRunning(true);
  // Frees the controls again also when a step throws.
  const auto end = qScopeGuard([&] { setRunning(false); });
  progress_->setMaximum(count);
  for (int done = 0; done < count;) {
    step(done++);
    progress_->setValue(done);
    // Lets a click on Suspend through, which otherwise would wait until the whole job is done.
    QCoreApplication::processEvents();
    // The request is cleared as it is read, so that No goes on with the next step instead of
    // asking again. Yes ends the job with false.
    if (std::exchange(isSuspended_, false) && AskYesNo(stopQuestion)) return false;
  }
  return true;
}

void AdministratorPage::Attempt(const QString& who, const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    leftOut_ << who + ": " + QString::fromUtf8(error.what());
  }
}

QString AdministratorPage::FirstLines(QStringList lines) {
  constexpr int kMostLines = 20;
  if (const auto more = lines.size() - kMostLines; more > 0) {
    lines = lines.first(kMostLines) << QString("and %1 more").arg(more);
  }
  return lines.join('\n');
}

void AdministratorPage::TellWhoWasLeftOut(const QString& heading) {
  const QStringList lines = std::exchange(leftOut_, {});
  if (!lines.isEmpty()) ShowError(heading + '\n' + FirstLines(lines));
}

void YearChecklist::Fill(Database& database, Qt::CheckState state) {
  clear();
  for (const QString& year : ListTaxYears(database.Folder()))
    (new QListWidgetItem(year.trimmed(), this))->setCheckState(state);
}

QStringList YearChecklist::Ticked() const {
  QStringList years;
  for (int line = 0; line < count(); ++line) {
    if (item(line)->checkState() == Qt::Checked) years << item(line)->text();
  }
  return years;
}

void ClientYearsTree::Fill(Database& database) {
  clear();
  const auto rows = Select(database,
                           "SELECT G.REF_NO, SURNAME, CHRISTIAN, M.YEAR FROM GENINFO G "
                           "LEFT JOIN MAR_STAT M ON M.REF_NO = G.REF_NO ORDER BY SURNAME, CHRISTIAN, G.REF_NO, M.YEAR");
  for (QTreeWidgetItem* client = nullptr; !rows->Eof(); rows->Next()) {
    const QString refNo = rows->Text("REF_NO");
    // Works because the rows are ordered: those of one client follow each other, also when two
    // have the same name, since REF_NO comes before YEAR. Three years give one item with three
    // children.
    if (!client || client->data(0, Qt::UserRole) != refNo) {
      client = new QTreeWidgetItem(this);
      client->setText(0, QString("%1, %2 (%3)").arg(rows->Text("SURNAME"), rows->Text("CHRISTIAN"), refNo));
      client->setData(0, Qt::UserRole, refNo);
    }
    // The left join gives a client without years one row with an empty YEAR.
    if (!rows->IsEmpty("YEAR")) new QTreeWidgetItem(client, {rows->Text("YEAR")});
  }
}
