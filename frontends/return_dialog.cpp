/*
 * Builds the buttons, page ticks and notice shared by the return dialogs and turns their state
 * into the parameters of a return. A derived dialog sets options_ before ChosenParam and progress_
 * before PrepareRun, as both start as null. ChosenParam comes first, since PrepareRun checks the
 * pages that it has filled in.
 */
#include "frontends/return_dialog.h"

#include "common/session.h"
#include "computation/tax_results.h"
#include "frontends/return_param.h"

using namespace fields;

Field ReturnAddressChoice() {
  return Choice("", "Return Address on Page 1", {"Pract&ice", "&Client's"}).Named("rgrpReturnAddress");
}
Field TaxInspectorChoice() { return Choice("", "Tax Inspector", {"Local", "Collecto&r General"}).Named("RGTaxInspec"); }
Field MainResidenceTick() { return Tick("", "Main Residence Address on Page 1").Named("CBMainAddress"); }

QPushButton* ReturnDialog::MakeButton(const char* name, const QString& caption, const std::function<void()>& press) {
  auto* button = new QPushButton(caption);
  button->setObjectName(name);
  connect(button, &QPushButton::clicked, this, [this, press] { Try(press); });
  return button;
}

QWidget* ReturnDialog::BuildPages(const QString& title, int count, bool areAllTicked) {
  auto* panel = new QGroupBox(title);
  panel->setObjectName("pnlPagesToPrint");
  auto* allPages = new QCheckBox("&All Pages");
  allPages->setObjectName("CBAll");
  auto* grid = new QGridLayout(panel);
  grid->addWidget(allPages, 0, 0, 1, 2);
  // Up to ten pages stand in one column, more in two. With 25 pages there are 13 lines, so page 14
  // starts the second column at row 1. A count of 0 never reaches the division.
  const int lines = count <= 10 ? count : (count + 1) / 2;
  for (int page = 1; page <= count; ++page) {
    pages_.push_back(new QCheckBox(QString("Page %1").arg(page)));
    pages_.back()->setObjectName(QString("chkbPage%1").arg(page));
    grid->addWidget(pages_.back(), 1 + (page - 1) % lines, (page - 1) / lines);
  }
  grid->setRowStretch(lines + 1, 1);
  // While all pages are ticked the single boxes are locked; clearing this one unlocks them and
  // clears them too.
  connect(allPages, &QCheckBox::toggled, this, [this](bool all) {
    for (QCheckBox* page : pages_) {
      page->setChecked(all);
      page->setEnabled(!all);
    }
  });
  // Set after connecting, so that a tick reaches the pages. With false nothing changes and no
  // signal comes: the pages start clear and enabled.
  allPages->setChecked(areAllTicked);
  return panel;
}

QWidget* ReturnDialog::BuildNotice() {
  notice_ = new QLabel;
  notice_->setObjectName("lblNotice");
  notice_->setWordWrap(true);
  notice_->setStyleSheet("font-weight: bold");
  return notice_;
}

void ReturnDialog::ShowNotice(QStringList sentences) {
  const ClientYear client = session.TheClientYear();
  if (!IsTaxComputed(client))
    sentences.prepend("The tax hasn't been computed: what the return takes from the computation stays blank.");
  else if (IsKeptTaxOld(client))
    sentences.prepend("The tax would come out differently now: compute it again, or the return takes old figures.");
  // BuildNotice must have run, or there is no label yet.
  notice_->setText(sentences.join('\n'));
  notice_->setVisible(!sentences.isEmpty());
}

TF11Param ReturnDialog::ChosenParam() const {
  TF11Param param = ParamOfSession();
  // These texts are the captions of the choices above without their ampersands. A caption changed
  // there must be changed here too, or the option reads as not chosen.
  param.AddressChoice = IsChosen("rgrpReturnAddress", "Client's");
  param.UseCollectorGeneral = IsChosen("RGTaxInspec", "Collector General");
  // The bit is the page number: the first box sets bit 1, and bit 0 isn't touched here.
  for (size_t i = 0; i < pages_.size(); ++i) param.PageSelected[i + 1] = pages_[i]->isChecked();
  return param;
}

void ReturnDialog::PrepareRun(TF11Param& param, bool byEmail) const {
  if (param.PageSelected.none()) throw std::runtime_error("Select the pages of the return first.");
  param.SendByEmail = byEmail;
  param.ProgressBar = ProgressOn(progress_);
}
