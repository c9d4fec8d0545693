/*
 * Shows two windows: a small main one that leads to the preview of saved reports, and a modal one
 * that picks the paper bin. They share only the printer tray setting, which the second writes and
 * the first reads when its OK is pressed. The main window then hides, and closes when the preview
 * is destroyed. Both are opened by the names registered at the end.
 */
#include "common/settings.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"

namespace {

QHBoxLayout* ButtonRow(QPushButton* ok, QPushButton* cancel) {
  auto* row = new QHBoxLayout;
  row->addStretch();
  row->addWidget(ok);
  row->addWidget(cancel);
  return row;
}

/// The paper bin that this workstation's reports are printed from.
class TfrmSetting : public Form {
 public:
  TfrmSetting() : Form("Settings") {
    QPushButton *ok = MakeButton("cmdOK", "OK"), *cancel = MakeButton("cmdCancel", "Cancel");
    bins_->setObjectName("cboBins");
    bins_->addItems({"First", "Lower", "Middle", "Manual", "Auto", "Last"});
    // Letter case doesn't matter in this match, so "lower" finds Lower. A setting that fits no
    // entry gives -1, which leaves the box without a choice.
    bins_->setCurrentIndex(bins_->findText(Settings::kPrinterTray.Text(), Qt::MatchFixedString));
    auto* layout = new QFormLayout(this);
    layout->setSizeConstraint(QLayout::SetFixedSize);
    layout->addRow("Output &Bin", bins_);
    layout->addRow(ButtonRow(ok, cancel));

    SetDefaultButton(ok);
    SetCancelButton(cancel);
    connect(ok, &QPushButton::clicked, this, &TfrmSetting::cmdOKClick);
    connect(cancel, &QPushButton::clicked, this, &Form::Close);
  }

 private:
  /// Nothing is chosen only while the setting names no bin of the list; it then stays as it is.
  void cmdOKClick() {
    // Without a choice Try isn't run at all, so no empty bin is written. If Try answers false, the
    // window stays open.
    if (bins_->currentIndex() < 0 || Try([this] { Settings::kPrinterTray.Write(bins_->currentText()); })) Close();
  }

  QComboBox* bins_ = new QComboBox;
};

/// Leads to the preview, whose own buttons open and print a saved report.
class TFrmRep_Viewer : public Form {
 public:
  TFrmRep_Viewer() : Form("Viewer") {
    QPushButton *ok = MakeButton("BitBtn1", "OK"), *cancel = MakeButton("BitBtn2", "Cancel");
    auto* title = new QLabel("Forms and Reports Viewer");
    title->setAlignment(Qt::AlignCenter);
    title->setFrameShape(QFrame::StyledPanel);
    title->setStyleSheet("color: teal; font-size: 18pt; font-weight: bold");

    QMenu* file = AddMenu("&File");
    file->addAction("&Settings", this, [] { OpenModalForm("TfrmSetting"); });
    file->addAction("E&xit", this, &Form::Close);
    auto* bar = new QMenuBar;
    bar->addMenu(file);

    auto* layout = new QVBoxLayout(this);
    layout->setMenuBar(bar);
    layout->addWidget(title, 1);
    layout->addLayout(ButtonRow(ok, cancel));
    setFixedSize(457, 185);
    // The size is fixed first, as rect() has to be the final one for the window to land in the
    // middle.
    move(screen()->availableGeometry().center() - rect().center());

    SetDefaultButton(ok);
    SetCancelButton(cancel);
    connect(ok, &QPushButton::clicked, this, &TFrmRep_Viewer::BitBtn1Click);
    connect(cancel, &QPushButton::clicked, this, &Form::Close);
  }

 private:
  void BitBtn1Click() {
    // The tray is read at each click, so a bin chosen in Settings since the start counts.
    const QWidget* preview = ShowPreview({}, Settings::kPrinterTray.Text());
    if (!preview) return;
    connect(preview, &QObject::destroyed, this, &Form::Close);
    hide();
  }
};

const FormClass<TfrmSetting> kSettings("TfrmSetting");
const FormClass<TFrmRep_Viewer> kViewer("TFrmRep_Viewer");

}  // namespace
