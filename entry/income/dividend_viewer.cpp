/*
 * Lets the user drill down from a company to one of its securities, then to a dividend date and
 * its amount, currency and note. Control runs in one direction: a new choice in one list refills
 * the next, and every path ends in ShowDividend, which redraws the figures. Lists are refilled
 * with their signals blocked, so each step calls the following one itself instead of relying on
 * the selection signal. The rows of the last dividend query stay in dividends_ and are found again
 * by their position in the date list.
 */
#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/registry.h"

/// Looks dividends up: company, kind of security, date; nothing is written.
class TFormFT : public Form {
 public:
  TFormFT() : Form("FT Interactive Data") {
    auto* layout = new QGridLayout(this);
    const auto add = [&](int column, const QString& caption, QWidget* control, const char* name) {
      control->setObjectName(name);
      auto* label = new QLabel(caption);
      label->setBuddy(control);
      layout->addWidget(label, 0, column);
      layout->addWidget(control, 1, column);
    };
    add(0, "Company Name", companies_, "COMPNAME");
    add(1, "Description", descriptions_, "SECDESC");
    add(2, "Dividend Date", dates_, "DIVDATE");
    auto* details = new QFormLayout;
    details->addRow(amountLabel_, amount_);
    details->addRow("Currency", currency_);
    details->addRow("Note", note_);
    layout->addLayout(details, 2, 0, 1, 3);
    amount_->setObjectName("DIVAMT");
    currency_->setObjectName("CURR");
    note_->setObjectName("CAPNOTE");
    for (QLineEdit* edit : {amount_, currency_}) edit->setReadOnly(true);
    note_->setReadOnly(true);
    auto* close = new QPushButton("Close");
    connect(close, &QPushButton::clicked, this, &Form::Close);
    layout->addWidget(close, 3, 2, Qt::AlignRight);
    SetCancelButton(close);
    setMinimumSize(795, 510);

    // These fire for the user's choices; the refills below hold the signals back and call the next
    // step directly, so each query runs once per choice.
    connect(companies_, &QListWidget::currentRowChanged, this, [this] { Try([this] { ShowDescriptions(); }); });
    connect(descriptions_, &QListWidget::currentRowChanged, this, [this] { Try([this] { ShowDates(); }); });
    connect(dates_, &QListWidget::currentRowChanged, this, [this] { Try([this] { ShowDividend(); }); });
  }

 protected:
  void FormCreate() override { Fill(companies_, "select distinct COMPNAME from DVNAMESCOMP order by COMPNAME", {}); }

 private:
  // Without a selection this gives an empty text, so the queries further down still get a value
  // for each placeholder.
  static QString Chosen(QListWidget* list) { return list->currentItem() ? list->currentItem()->text() : QString(); }

  static void Fill(QListWidget* list, const QString& sql, const std::vector<Value>& values) {
    // Clearing a list changes its current row, which would start the next step while the list is
    // half filled.
    const QSignalBlocker quiet(list);
    list->clear();
    for (const auto found = OpenSQLQuery(sql, session.DBConnectStr, values); !found->Eof(); found->Next())
      list->addItem(found->Current().Get(0).Text());
  }

  void ShowDescriptions() {
    Fill(descriptions_, "select distinct SECDESC from DVNAMESCOMP where COMPNAME = ? order by SECDESC",
         {Chosen(companies_)});
    // The refill left no description selected, so this also takes away the dates and figures of
    // the company chosen before.
    ShowDates();
  }

  void ShowDates() {
    dividends_ = OpenSQLQuery("select DIVDATE, DIVAMT, CURR from DVNAMES where COMPNAME = ? and SECDESC = ?",
                              session.DBConnectStr, {Chosen(companies_), Chosen(descriptions_)});
    {
      const QSignalBlocker quiet(dates_);
      dates_->clear();
      // The items are added in the order of the query and must stay so: ShowDividend uses the row
      // number in this list as the row number in dividends_.
      for (; !dividends_->Eof(); dividends_->Next()) dates_->addItem(dividends_->FieldByName("DIVDATE").Text());
      // The first date is preselected. In an empty list the current row stays -1, which
      // ShowDividend takes as no dividend.
      dates_->setCurrentRow(0);
    }
    ShowDividend();
  }

  void ShowDividend() {
    const int chosen = dates_->currentRow();
    // An empty row stands in when no date is chosen, so the same lines below also clear the
    // figures.
    const Row dividend = chosen < 0 ? Row() : dividends_->Rows().RowAt(chosen);
    const QString currency = dividend.Text("CURR");
    // Both "£" and "p" count as sterling; other currencies, and none, fall back to the euro
    // caption that the label starts with.
    amountLabel_->setText(currency == "£" || currency == "p" ? "Dividend Amount Sterling" : "Dividend Amount Euro");
    amount_->setText(dividend.Text("DIVAMT"));
    currency_->setText(currency);
    // The date is passed as the stored value of the row and not as the text shown in the list, so
    // its display format doesn't matter here.
    const auto notes =
        OpenSQLQuery("select CAPNOTE from DVNOTES where COMPNAME = ? and SECDESC = ? and DIVDATE = ?",
                     session.DBConnectStr, {Chosen(companies_), Chosen(descriptions_), dividend.Get("DIVDATE")});
    note_->setPlainText(notes->FieldByName("CAPNOTE").Text());
  }

  QListWidget* companies_ = new QListWidget;
  QListWidget* descriptions_ = new QListWidget;
  QListWidget* dates_ = new QListWidget;
  QLabel* amountLabel_ = new QLabel("Dividend Amount Euro");
  QLineEdit* amount_ = new QLineEdit;
  QLineEdit* currency_ = new QLineEdit;
  QPlainTextEdit* note_ = new QPlainTextEdit;
  // Must outlive ShowDates: later choices of a date read from it without a new query.
  OrvoQueryPtr dividends_;
};
static const FormClass<TFormFT> kClass("TFormFT");
