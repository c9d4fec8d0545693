/*
 * Lets the user pick a client, a tax year and a business, and leaves to the derived class what
 * happens with the choice. FormCreate loads the clients once; Narrow then filters those rows in
 * memory as the user types. Whenever the client or the year changes, ListBusinesses reads the
 * trades for that pair anew. SelectClick gathers the three picks and hands them to Take, which
 * decides whether the window closes.
 */
#include "shell/client_picker.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "platform/files/windows1252.h"
#include "platform/tables/sql.h"
#include "shell/rights.h"

namespace {

constexpr QSize kSmallest(760, 460);
constexpr QSize kFrame(16, 40);  // around a window

template <class Layout>
void AddTitled(Layout* layout, const QString& title, QWidget* control) {
  auto* label = new QLabel(title);
  label->setBuddy(control);
  control->setAccessibleName(QString(title).remove('&'));  // lists don't take it from their label
  layout->addWidget(label);
  layout->addWidget(control);
}

/// Without accents and apostrophes, which not everybody types.
QStringList WordsOf(QString text) {
  // Apostrophes are removed and not turned into spaces, so that "O'Brien" stays one word and is
  // found by "obrien". A comma does become a space: "Murphy,John" gives two words.
  static const QRegularExpression kApostrophes("['’‘´`]");
  text = InWindows1252(text.remove(kApostrophes)).replace(',', ' ');
  std::ranges::transform(text, text.begin(), PlainLetter);
  return text.split(' ', Qt::SkipEmptyParts);
}

/// Each word that was typed begins one of the client's name or reference, in whatever order.
bool IsFoundBy(const Row& client, const QStringList& typed) {
  // The client's text passes through the same WordsOf as the typed text, so both are simplified
  // alike. For the client Mary Ann O'Brien, "ann obr" matches and "rien" doesn't. Two typed words
  // may match the same word of the client, and no typed words match everybody.
  const QStringList words = WordsOf(client.Text("REF_NO") + ' ' + client.Text("SURNAME") + ' ' + client.Text("NAME"));
  return std::ranges::all_of(typed, [&](const QString& start) {
    return std::ranges::any_of(words, [&](const QString& word) { return word.startsWith(start, Qt::CaseInsensitive); });
  });
}

}  // namespace

ClientPicker::ClientPicker(const QString& caption, const QString& preferredYear)
    : Form(caption),
      preferredYear_(preferredYear),
      search_(new QLineEdit),
      grid_(new Grid),
      count_(new QLabel),
      years_(new QListWidget),
      businesses_(new QListWidget),
      select_(new QPushButton("&Select")) {
  auto* cancel = new QPushButton("&Cancel");
  search_->setObjectName("edtSearch");
  search_->setPlaceholderText("Surname, name or reference");
  search_->setClearButtonEnabled(true);
  // Lets eventFilter see the keys before the search field does.
  search_->installEventFilter(this);
  grid_->setObjectName("dbgrClients");
  grid_->setAccessibleName("Clients");
  years_->setObjectName("lstYears");
  businesses_->setObjectName("lstBusinesses");
  select_->setObjectName("bbtnSelect");
  cancel->setObjectName("bbtnCancel");

  auto* left = new QVBoxLayout;
  AddTitled(left, "&Find:", search_);
  left->addWidget(grid_, 1);
  left->addWidget(count_);
  auto* right = new QVBoxLayout;
  AddTitled(right, "Tax &year:", years_);
  AddTitled(right, "&Business:", businesses_);
  auto* buttons = new QHBoxLayout;
  buttons->addWidget(select_);
  buttons->addWidget(cancel);
  right->addLayout(buttons);
  auto* whole = new QHBoxLayout(this);
  whole->addLayout(left, 3);
  whole->addLayout(right, 1);
  // On a small screen the minimum shrinks to what fits: with 800 by 480 available it is 760 by
  // 440.
  setMinimumSize(kSmallest.boundedTo(screen()->availableSize() - kFrame));

  SetDefaultButton(select_);
  SetCancelButton(cancel);
  connect(search_, &QLineEdit::textChanged, this, &ClientPicker::Narrow);
  connect(grid_, &Grid::doubleClicked, this, &ClientPicker::SelectClick);
  connect(years_, &QListWidget::currentRowChanged, this, &ClientPicker::ListBusinesses);
  connect(years_, &QListWidget::itemDoubleClicked, this, &ClientPicker::SelectClick);
  connect(select_, &QPushButton::clicked, this, &ClientPicker::SelectClick);
  connect(cancel, &QPushButton::clicked, this, &ClientPicker::Close);
}

void ClientPicker::FormCreate() {
  // The condition and its values belong together: the text goes into the statement, the values are
  // passed beside it.
  const auto [condition, values] = PortfolioCondition();
  clients_ = Select(*DatabaseAt(session.DBConnectStr),
                    "SELECT REF_NO, SURNAME, NAME, ADDRESS, ADDRESS2 FROM GENINFO WHERE " + condition +
                        " ORDER BY upper(SURNAME), upper(NAME), REF_NO",
                    values);
  // The clients must be loaded before the years below are filled, because choosing a year runs
  // ListBusinesses, which reads clients_.
  connect(clients_.get(), &RowSet::CurrentChanged, this, &ClientPicker::ListBusinesses);
  grid_->SetRows(clients_.get(), {{"REF_NO", "Reference"}, {"NAME", "Name"}, {"ADDRESS", "Address"}, {"ADDRESS2", ""}});

  grid_->resizeColumnsToContents();

  const QStringList years = ListTaxYears(session.DBConnectStr);
  years_->addItems(years);
  // Without the preferred year the last in the list is chosen. An empty list gives row -1, which
  // is no choice, and SelectClick then does nothing.
  years_->setCurrentRow(years.contains(preferredYear_) ? years.indexOf(preferredYear_) : years.size() - 1);
  // Sets the count and the Select button for the full list; only then is the session's client
  // looked up in it.
  Narrow({});
  if (!session.CurrentRefNo.isEmpty()) clients_->Locate({{"REF_NO", session.CurrentRefNo}});
  search_->setFocus();
}

void ClientPicker::Narrow(const QString& text) {
  const QStringList typed = WordsOf(text);
  clients_->SetFilter([typed](const Row& client) { return IsFoundBy(client, typed); });
  // Text of nothing but spaces or apostrophes leaves no words and so shows the full list again.
  clients_->SetFiltered(!typed.isEmpty());
  const int found = clients_->RowCount();
  count_->setText(found == 1 ? "1 client" : QString("%1 clients").arg(found));
  const bool mayBeFirst = found == 0 && typed.isEmpty();  // or the user's portfolio has none
  // Asks the table without the portfolio's condition, to tell a database that has no client from a
  // portfolio that is empty.
  if (mayBeFirst && SelectValue(*DatabaseAt(session.DBConnectStr), "SELECT REF_NO FROM GENINFO LIMIT 1").IsEmpty())
    count_->setText("There is no client yet. Add the first one under Maintenance, Client Maintenance.");
  select_->setEnabled(found > 0);
  // Also needed when nobody is found, to empty the businesses of the client shown before.
  ListBusinesses();
}

void ClientPicker::ListBusinesses() {
  // A screen reader would read the business in place of the year. Before, Qt scrolls to the chosen one on showing it.
  const QSignalBlocker quiet(isVisible() ? businesses_->selectionModel() : nullptr);
  businesses_->clear();
  // Comes after the clearing, so that no business stays listed without a client and a year.
  if (!clients_->HasRows() || !years_->currentItem()) return;
  const ClientYear client{clients_->Text("REF_NO"), years_->currentItem()->text(), session.DBConnectStr};
  const OrvoQueryPtr trades = client.Open("TRADE");
  for (; !trades->Eof(); trades->Next()) businesses_->addItem(trades->FieldByName("COMP_NAM").Text());
  const auto selected = businesses_->findItems(session.CurrentBusinessName, Qt::MatchExactly);
  // The session's business is kept only for the session's own client; another client may have a
  // business of the same name. Otherwise the first is chosen, and with no business at all nothing
  // is.
  const bool keepsIt = client.refNo == session.CurrentRefNo && !selected.isEmpty();
  businesses_->setCurrentRow(keepsIt ? businesses_->row(selected.first()) : 0);
  // With the selection model's signals blocked the view doesn't follow the new current item, so it
  // is scrolled here.
  if (isVisible()) businesses_->scrollToItem(businesses_->currentItem());
}

void ClientPicker::SelectClick() {
  // A double click gets here without the Select button, so its being disabled is not enough.
  if (!clients_->HasRows() || !years_->currentItem()) return;
  const QListWidgetItem* business = businesses_->currentItem();
  // A client without a business can be picked too and passes an empty name. If Take refuses, the
  // search text is selected so that typing replaces it.
  if (Take({clients_->Text("REF_NO"), business ? business->text() : QString(), years_->currentItem()->text()})) {
    Close();
    return;
  }
  search_->setFocus();
  search_->selectAll();
}

bool ClientPicker::eventFilter(QObject* object, QEvent* event) {
  if (object == search_ && event->type() == QEvent::KeyPress) {
    const int key = static_cast<QKeyEvent*>(event)->key();
    if (key == Qt::Key_Up || key == Qt::Key_Down || key == Qt::Key_PageUp || key == Qt::Key_PageDown) {
      // The grid moves its row while the focus stays in the search field. Returning true keeps the
      // field from handling the key as well; Home and End still go to the text.
      QCoreApplication::sendEvent(grid_, event);
      return true;
    }
  }
  return Form::eventFilter(object, event);
}
