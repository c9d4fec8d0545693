/*
 * Shows one window with three pages: the import of trades, the nominal codes and the package's
 * folder. InitGUI reads the stored folder, fetches its periods and hands them to the first two
 * pages; without the package it stays on the settings instead. Setting another folder stores it
 * and runs InitGUI again. OpenGUI is the way in: it checks the selection, builds the client and
 * trade from it and opens the window.
 */
#include "common/edition.h"
#include "common/session.h"
#include "ledgerlink/nominal_page.h"
#include "ledgerlink/trades_page.h"
#include "platform/fail.h"
#include "platform/forms/page_tabs.h"
#include "windows/path_field.h"

namespace {

/// The link's window, for one client and year. Its page "Nominal Codes" works on the business that was selected when
/// it opened.
class TFrmGUI : public Form {
 public:
  TFrmGUI(const LinkedTrade& trade, const QString& businessRef)
      : Form("Orvo Accountants Production Link"),
        businessRef_(businessRef),
        periodEnd_(trade.end),
        trades_(new TradesPage(trade.client)),
        nominal_(new NominalPage(trade)),
        settings_(MakeSettings()) {
    pages_->setObjectName("PageControl1");
    pages_->tabBar()->setStyle(new StillTabs(pages_));
    pages_->addTab(trades_, "Import Trade");
    pages_->addTab(nominal_, "Nominal Codes");
    pages_->addTab(settings_, "Settings");
    // Adding the first tab already changes the current page, so this comes after the tabs;
    // otherwise PageTurned would run while the window is still being built.
    connect(pages_, &QTabWidget::currentChanged, this, [this] { PageTurned(); });
    (new QVBoxLayout(this))->addWidget(pages_);
    resize(sizeHint().expandedTo({543, 544}));
  }

 protected:
  void FormCreate() override { InitGUI(); }

 private:
  QWidget* MakeSettings() {
    QPushButton* set = MakeButton("BtSetBrixPAth", "Set");
    connect(set, &QPushButton::clicked, this, [this] { Try([this] { BtSetBrixPAthClick(); }); });
    auto* group = new QGroupBox("Brix Client List Path");
    auto* line = new QHBoxLayout(group);
    line->addWidget(folder_, 1);
    line->addWidget(set);
    auto* page = new QWidget;
    page->setObjectName("TSSettings");
    (new QVBoxLayout(page))->addWidget(group, 0, Qt::AlignTop);
    return page;
  }

  void InitGUI() {
    const QString folder = ReadBrixPath();
    if (!HoldsPackage(folder)) {
      folder_->SetFolder({});
      pages_->setCurrentWidget(settings_);
      return;
    }
    // Before the page changes below, because PageTurned judges by this field and would send the
    // user back to the settings.
    folder_->SetFolder(folder);
    const std::vector<TAPTradeRec> periods = FetchTrades(folder);
    trades_->FillTradesTree(periods);
    const auto selected = std::ranges::find_if(periods, [this](const TAPTradeRec& period) {
      // Two invalid dates compare equal, so without the first test a trade without an end could
      // match a period without one.
      return periodEnd_.isValid() && period.Code() == businessRef_ && period.End() == periodEnd_;
    });
    nominal_->ShowPeriod(selected == periods.end() ? std::nullopt : std::optional(*selected));
    pages_->setCurrentWidget(trades_);
  }

  void BtSetBrixPAthClick() {
    const QString folder = folder_->Folder();
    if (!HoldsPackage(folder)) {
      Fail(u"Incorrect - %1.DBF must exist in the selected Folder"_s.arg(ChoosePackageTables(folder).datasets));
    }
    FetchTrades(folder);  // with lists that can't be read the window would never open again
    // Has to be stored before InitGUI, which takes the folder from the settings and not from the
    // field.
    WriteBrixPath(folder_->AsTyped());
    InitGUI();
  }

  /// The settings can't be left while they show a folder without the package.
  void PageTurned() {
    // Also ends the recursion: turning back to the settings below changes the page again, and that
    // second call returns here.
    if (pages_->currentWidget() == settings_) return;
    if (!HoldsPackage(folder_->Folder())) return pages_->setCurrentWidget(settings_);
    if (pages_->currentWidget() == nominal_ && !nominal_->HasPeriod()) {
      ShowMessage(
          "To use this section a Trade with A Matching Business Ref and Period End in Accounts Production needs to be "
          "select");
    }
  }

  const QString businessRef_;
  const QDate periodEnd_;
  QTabWidget* pages_ = new QTabWidget;
  // Declared before settings_, since members are initialized in this order and MakeSettings
  // already puts the field into its layout.
  PathField* folder_ = new PathField("DirectoryListBoxBrixPath");
  TradesPage* trades_;
  NominalPage* nominal_;
  QWidget* settings_;
};

}  // namespace

/// The library's export: opens the window and returns. The last three say which business is selected; `periodEnd` is a
/// date as DateToText writes it.
extern "C" Q_DECL_EXPORT void OpenGUI(const QString& clientRef, const QString& taxYear, const QString& tradeName,
                                      const QString& businessRef, const QString& periodEnd) {
  const bool isCorporate = IsCorporationEdition();
  if (!isCorporate && clientRef.trimmed().isEmpty()) return ShowMessage("You Must Select a client");
  if (!isCorporate && taxYear.trimmed().isEmpty()) return ShowMessage("You Must Select a Tax Year");
  // The corporation edition works on a fixed database, whatever the session is connected to, and
  // may come without a client or year.
  const ClientYear client{clientRef.trimmed(), taxYear.trimmed(), isCorporate ? "..\\rorivodu" : session.DBConnectStr};
  const LinkedTrade trade{client, AsTradeName(client.database, tradeName), TextToDate(periodEnd)};
  const bool isOpen = Open(std::make_unique<TFrmGUI>(trade, businessRef.trimmed()));
  if (isOpen && !HoldsPackage(ReadBrixPath())) ShowMessage("Please Set the Brix Data Path");
}
