/*
 * Supplies the questions that reports share: by which staff, for which clients, for which tax year
 * and between which dates. Each adds its controls to the prompt and belongs to it as a child
 * object. Controls that depend on a choice are adjusted when it changes, and the questions on
 * clients, years and dates register checks that hold OK back. The Answer methods read the controls
 * when they are called, so they belong in what OK runs and not in the setting up.
 */
#include "windows/report_questions.h"

#include "common/dates.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "windows/batch_files.h"

namespace {

const QString kSelectedClient = "Selected Client", kAllClients = "All Clients", kBatch = "Batch Client";
constexpr int kEverybody = std::size(kStaffKinds);  // the choice behind the kinds of staff

QString SelectionOf(const StaffKind& staff) { return staff.name + QString(" Selection"); }

/// A line of radio buttons, the first of them chosen.
QButtonGroup* AddChoice(ReportPrompt& prompt, const QString& name, const QString& label, const QStringList& captions) {
  auto* line = prompt.Add<QWidget>(name, label);
  auto* layout = new QHBoxLayout(line);
  layout->setContentsMargins({});
  auto* group = new QButtonGroup(line);
  for (const QString& caption : captions) {
    auto* button = new QRadioButton(caption);
    layout->addWidget(button);
    // The id is the number of buttons already there, so ids run 0, 1, 2 in the order of the
    // captions. There must be at least one caption, as button 0 is chosen below.
    group->addButton(button, int(group->buttons().size()));
  }
  layout->addStretch();
  group->button(0)->setChecked(true);
  return group;
}

std::vector<Row> StaffInOrder(const StaffKind& staff, const char* column) {
  std::vector<Row> rows;
  for (const OrvoQueryPtr query = OpenWholeTable(staff.table, session.DBConnectStr); !query->Eof(); query->Next())
    rows.push_back(query->Current());
  // Rows with equal text keep the table's order, and without a column all of them do. Capitals
  // sort before small letters, so "de Burgh" comes after "Walsh".
  if (column) std::ranges::stable_sort(rows, {}, [&](const Row& row) { return row.Text(column); });
  return rows;
}

QSet<QString> ClientsOfBatch(const QString& name) {
  View batch(BatchFolder(), BatchTable(name));
  batch.Open();
  QSet<QString> clients;
  for (; !batch.Eof(); batch.Next()) clients.insert(batch.Text("REF_NO"));
  return clients;
}

// An empty box passes, because either end of a range may stay open. Otherwise a text that is no
// date is refused, which also brings the focus back.
bool CheckDate(QLineEdit* box) {
  const QString text = box->text().trimmed();
  return text.isEmpty() || IsDateText(text) || ReportPrompt::Refuse(box, kNoValidDate);
}

}  // namespace

QString ReportBy::Heading() const {
  // One argument fills both places: "Manager" without a particular one gives "Report By Manager
  // for all Managers."
  return QString(particular ? "Report By %1 for a Particular %1." : "Report By %1 for all %1s.").arg(staff.name);
}

ReportByQuestion::ReportByQuestion(ReportPrompt& prompt, Style style) : QObject(&prompt) {
  QStringList kinds;
  for (const StaffKind& staff : kStaffKinds) kinds << staff.name;
  // Added last, so its id equals kEverybody: with three kinds of staff they have 0 to 2, and this
  // has 3.
  if (style == OneOrAll) kinds << "All";
  kind_ = AddChoice(prompt, "RDReportBy", "Report By:", kinds);
  // The captions stay blank here because Follow writes them with the name of the chosen kind.
  if (style != OneOrAll) all_ = AddChoice(prompt, "RDPrintAll", "Print All:", {"", ""});
  particular_ = prompt.Add<QComboBox>("cbParticular", "Particular:");
  if (style == WithSequence)
    sequence_ = AddChoice(prompt, "RDReportSequence", "Report Sequence:", {"Reference Order", "Name Order"});
  for (QButtonGroup* group : {kind_, all_}) {
    if (!group) continue;
    connect(group, &QButtonGroup::idToggled, this, [this, &prompt](int, bool isChosen) {
      // A change toggles two buttons, one off and one on; reacting to the second alone refills the
      // list once.
      if (isChosen) Follow(prompt);
    });
  }
  // The first buttons were chosen before the signals were connected, so the starting state is set
  // by hand.
  Follow(prompt);
}

// Without the second line of buttons, "All" is one of the kinds; with it, button 1 there asks for
// a particular one.
bool ReportByQuestion::IsParticular() const { return all_ ? all_->checkedId() == 1 : kind_->checkedId() != kEverybody; }

void ReportByQuestion::Follow(ReportPrompt& prompt) {
  const StaffKind staff = Answer().staff;
  if (all_) {
    all_->button(0)->setText(QString("All %1s").arg(staff.name));
    all_->button(1)->setText(QString("Particular %1s").arg(staff.name));
  }
  prompt.Enable(particular_, IsParticular());
  particular_->clear();
  // The list is already empty by now, so no initials of an earlier choice stay behind.
  if (!IsParticular()) return;
  for (const Row& row : StaffInOrder(staff, all_ ? nullptr : staff.initials))
    particular_->addItem(row.Text(staff.initials));
  // Left empty it finds the clients whom nobody looks after.
  if (all_) particular_->setCurrentIndex(-1);
}

ReportBy ReportByQuestion::Answer() const {
  // "All" has an id one past the end of the kinds, so the first kind stands in for it. A prompt
  // that asks for no sequence gets name order.
  return {.staff = kStaffKinds[kind_->checkedId() == kEverybody ? 0 : kind_->checkedId()],
          .particular = IsParticular() ? std::optional(particular_->currentText()) : std::nullopt,
          .isInNameOrder = !sequence_ || sequence_->checkedId() == 1};
}

ClientQuestion::ClientQuestion(ReportPrompt& prompt, Offers offers)
    : QObject(&prompt), choice_(prompt.Add<QComboBox>("cboxClient", "Client:")) {
  const auto offer = [&](const QString& choice, const QString& name, const QString& what) {
    choice_->addItem(choice);
    QComboBox* list = lists_[choice] = prompt.Add<QComboBox>(name, what + ':');
    // Each list has its own check, but only the one on show can fail, so a hidden list without a
    // choice doesn't hold OK back.
    prompt.Check([=, this] {
      return list != ShownList() || list->currentIndex() >= 0 ||
             ReportPrompt::Refuse(list, QString("Please select a %1 from the list").arg(what.toLower()));
    });
    return list;
  };
  if (offers.selectedClient) choice_->addItem(kSelectedClient);
  choice_->addItem(kAllClients);
  if (offers.batches) offer(kBatch, "cBoxBatch", "Batch")->addItems(ListBatches());
  // One name is taken for each kind of staff, so a kind added to kStaffKinds needs another name
  // here.
  QStringList names{"cBoxPart", "cBoxMan", "cBoxSen"};
  for (const StaffKind& staff : kStaffKinds) {
    QComboBox* list = offer(SelectionOf(staff), names.takeFirst(), staff.name);
    // The user reads the full name, while the initials go along as the item's data, from which
    // Answer makes its selection.
    for (const Row& row : StaffInOrder(staff, staff.fullName))
      list->addItem(row.Text(staff.fullName), row.Text(staff.initials));
  }
  if (offers.startsEmpty) choice_->setCurrentIndex(-1);

  const auto follow = [this, &prompt] {
    for (QComboBox* list : std::as_const(lists_)) prompt.Show(list, list == ShownList());
  };
  // Connected after the choices are in, as adding the first one already changes the index; the
  // call below sets the starting state.
  connect(choice_, &QComboBox::currentIndexChanged, this, follow);
  follow();
}

ClientSelection ClientQuestion::Answer() const {
  const QString choice = choice_->currentText();
  // The reference number is copied now, so the selection keeps to this client even if the session
  // moves to another.
  if (choice == kSelectedClient)
    return {choice, [refNo = session.CurrentRefNo](const Row& client) { return client.Text("REF_NO") == refNo; }};
  if (choice == kBatch) {
    const QString batch = ShownList()->currentText();
    // The batch is read once, when the answer is made, and each client is then looked up in the
    // set.
    return {"Batch: " + batch,
            [clients = ClientsOfBatch(batch)](const Row& client) { return clients.contains(client.Text("REF_NO")); }};
  }
  for (const StaffKind& staff : kStaffKinds) {
    if (choice != SelectionOf(staff)) continue;
    const ReportBy by{staff, ShownList()->currentData().toString()};
    return {QString("%1: %2").arg(staff.name, ShownList()->currentText()),
            [by](const Row& client) { return by.Holds(client); }};
  }
  return {};
}

YearQuestion::YearQuestion(ReportPrompt& prompt, Start start)
    : QObject(&prompt),
      years_(prompt.Add<QComboBox>("cboxNew_DirsYear", start == NoYear ? "Year:" : "Select Tax Year:")) {
  years_->addItems(ListTaxYears(session.DBConnectStr));
  // A current year that isn't in the list gives -1 as well, so the box starts empty and the check
  // asks for a choice.
  years_->setCurrentIndex(start == NoYear ? -1 : years_->findText(session.CurrentTaxYear));
  prompt.Check([this] { return years_->currentIndex() >= 0 || ReportPrompt::Refuse(years_, "No year selected"); });
}

QString DateRange::Text() const {
  QStringList bounds;
  // An open end is left out: with the second date alone the text starts at "To", and with neither
  // it is empty.
  if (from.isValid()) bounds << "From " + DateToText(from);
  if (to.isValid()) bounds << "To " + DateToText(to);
  return bounds.join(' ');
}

DateRangeQuestion::DateRangeQuestion(ReportPrompt& prompt, const QString& fromLabel, const QString& toLabel)
    : QObject(&prompt),
      from_(prompt.Add<QLineEdit>("edDate1", fromLabel)),
      to_(prompt.Add<QLineEdit>("edDate2", toLabel)),
      blank_(prompt.Add<QCheckBox>("cbBlank", "Blank Dates For Full List:")) {
  for (QLineEdit* box : {from_, to_}) {
    box->setPlaceholderText("DD/MM/YYYY");
    // textEdited comes from the user's typing and not from clear(), so ticking the box empties the
    // dates without unticking itself.
    connect(box, &QLineEdit::textEdited, this, [this] { blank_->setChecked(false); });
    connect(blank_, &QCheckBox::toggled, box, [box](bool isTicked) {
      if (isTicked) box->clear();
    });
  }
  prompt.OnLeaving(from_, [this] { CheckDate(from_); });
  prompt.OnLeaving(to_, [this] { LeaveTo(); });
  prompt.Check([this] { return CheckDate(from_) && CheckTo(); });
}

bool DateRangeQuestion::CheckTo() {
  if (!CheckDate(to_)) return false;
  const DateRange range = Answer();
  // An invalid date sorts before every valid one, so an open start passes. The same day twice
  // passes too; a second date one day before the first is refused.
  return !range.to.isValid() || range.from <= range.to || ReportPrompt::Refuse(to_, kNoValidDate);
}

void DateRangeQuestion::LeaveTo() {
  if (from_->hasFocus()) return;  // back to mend the first date
  if (to_->text().trimmed().isEmpty()) {
    // Leaving both dates empty means the full list, so the box is ticked for the user.
    if (from_->text().trimmed().isEmpty()) return blank_->setChecked(true);
    // A first date alone runs up to today; if it lies in the future, CheckTo refuses the range.
    to_->setText(DateToText(QDate::currentDate()));
  }
  CheckTo();
}

DateRange DateRangeQuestion::Answer() const {
  return {TextToDate(from_->text().trimmed()), TextToDate(to_->text().trimmed())};
}
