/*
 * Shows a document in a window with a toolbar and hands it on to be printed, saved or written as
 * PDF. The constructor calls MakeTools before Show, because Show writes to the spin box, label and
 * actions made there. Turning pages runs in a circle: a button or the spin box calls the view, the
 * view signals PageChanged, and ShowState brings the controls in line.
 */
#include "platform/print/preview.h"

#include "platform/forms/messages.h"
#include "platform/forms/save_dialog.h"
#include "platform/print/pageview.h"
#include "platform/print/painting.h"
#include "platform/print/printing.h"

namespace {
// Must stay in ascending order: Zoom walks it from one end and takes the first entry beyond the
// present scale.
constexpr int kPercents[] = {50, 75, 100, 125, 150, 200};

// Turns a failure into a message here, since an exception must not leave a slot and travel through
// Qt's event loop.
void Try(const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& fault) {
    ShowError(QString::fromUtf8(fault.what()));
  }
}
}  // namespace

PreviewWindow::PreviewWindow(const PrintDocument& document, const QString& bin, const QString& about)
    : bin_(bin), about_(about), view_(new PageView(this)) {
  setCentralWidget(view_);
  MakeTools();
  // Connected before the first Show, so that a page change signalled in there reaches the controls
  // too.
  connect(view_, &PageView::PageChanged, this, &PreviewWindow::ShowState);
  const QRect screen = QGuiApplication::primaryScreen()->availableGeometry();
  resize(std::min(980, screen.width()), screen.height() * 9 / 10);
  Show(document);
  view_->setFocus();
}

void PreviewWindow::MakeTools() {
  auto* bar = addToolBar("Preview");
  bar->setMovable(false);
  bar->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  // The context menu that a main window has by default would let the user hide the toolbar.
  setContextMenuPolicy(Qt::NoContextMenu);
  const auto add = [&](const QString& text, const QKeySequence& keys, auto step) {
    QAction* action = bar->addAction(text, this, step);
    action->setShortcut(keys);
    action->setToolTip(keys.isEmpty() ? text : QString("%1 (%2)").arg(text, keys.toString(QKeySequence::NativeText)));
    return action;
  };
  const auto addTurn = [&](const QString& text, QStyle::StandardPixmap icon, const QKeySequence& keys, auto step) {
    QAction* action = add(text, keys, step);
    action->setIcon(style()->standardIcon(icon));
    qobject_cast<QToolButton*>(bar->widgetForAction(action))->setToolButtonStyle(Qt::ToolButtonIconOnly);
    return action;
  };
  withDocument_ << add("Print...", QKeySequence::Print, &PreviewWindow::Print);
  withDocument_ << add("Save...", QKeySequence::Save, &PreviewWindow::Save);
  withDocument_ << add("Save as PDF...", QKeySequence("Ctrl+Shift+S"), &PreviewWindow::SavePdf);
  add("Open...", QKeySequence::Open, &PreviewWindow::Open);
  bar->addSeparator();
  first_ =
      addTurn("First page", QStyle::SP_MediaSkipBackward, QKeySequence("Ctrl+Home"), [this] { view_->GoToPage(1); });
  previous_ = addTurn("Previous page", QStyle::SP_MediaSeekBackward, QKeySequence("Ctrl+PgUp"),
                      [this] { view_->GoToPage(view_->Page() - 1); });
  bar->addWidget(page_ = new QSpinBox(bar));
  page_->setButtonSymbols(QAbstractSpinBox::NoButtons);
  page_->setAlignment(Qt::AlignRight);
  // With tracking on, typing 12 would go to page 1 first; this way the value counts after Enter or
  // when the focus leaves.
  page_->setKeyboardTracking(false);
  connect(page_, &QSpinBox::valueChanged, view_, &PageView::GoToPage);
  bar->addWidget(count_ = new QLabel(bar));
  next_ = addTurn("Next page", QStyle::SP_MediaSeekForward, QKeySequence("Ctrl+PgDown"),
                  [this] { view_->GoToPage(view_->Page() + 1); });
  last_ = addTurn("Last page", QStyle::SP_MediaSkipForward, QKeySequence("Ctrl+End"),
                  [this] { view_->GoToPage(int(document_.pages.size())); });
  bar->addSeparator();
  bar->addWidget(zoom_ = new QComboBox(bar));
  // An item's data is a percentage or one of the view's own constants. SetZoom gets it unchanged,
  // and Zoom finds a percentage by it.
  zoom_->addItem("Page width", PageView::FitWidth);
  zoom_->addItem("Whole page", PageView::WholePage);
  for (const int percent : kPercents) zoom_->addItem(QString("%1%").arg(percent), percent);
  // Connected after the items are in: adding the first one moves the index from -1 to 0, which
  // would otherwise call SetZoom at once.
  connect(zoom_, &QComboBox::currentIndexChanged, this, [this] { view_->SetZoom(zoom_->currentData().toInt()); });
  for (const auto& [keys, steps] : {std::pair(QKeySequence::ZoomIn, 1), {QKeySequence::ZoomOut, -1}})
    connect(new QShortcut(keys, this), &QShortcut::activated, this, [this, steps = steps] { Zoom(steps); });
  connect(new QShortcut(QKeySequence::Cancel, this), &QShortcut::activated, this, &QWidget::close);
}

// Goes to the nearest listed percentage in the direction of steps, which is 1 or -1 and also turns
// the comparison round. From 110, 1 passes 50, 75 and 100 and takes 125, while -1 starts at 200
// and stops at 100. At 200 a further step up runs off the end and changes nothing.
void PreviewWindow::Zoom(int steps) {
  const int now = view_->Percent(), count = int(std::size(kPercents));
  int place = steps > 0 ? 0 : count - 1;
  while (place >= 0 && place < count && (kPercents[place] - now) * steps <= 0) place += steps;
  if (place >= 0 && place < count) zoom_->setCurrentIndex(zoom_->findData(kPercents[place]));
}

void PreviewWindow::Show(const PrintDocument& document) {
  document_ = document;
  setWindowTitle(document.title.isEmpty() ? "Report" : document.title);
  const int pages = int(document_.pages.size());
  // The comparison gives the lower bound: 1 to 5 for five pages, 0 to 0 for none.
  page_->setRange(pages > 0, pages);
  count_->setText(QString(" of %1 ").arg(pages));
  for (QAction* action : withDocument_) action->setEnabled(pages > 0);
  view_->Show(&document_);
}

void PreviewWindow::ShowState() {
  const int page = view_->Page(), pages = int(document_.pages.size());
  // Otherwise setValue would send the view back to the page that it has just reported.
  const QSignalBlocker quiet(page_);
  page_->setValue(page);
  first_->setEnabled(page > 1);
  previous_->setEnabled(page > 1);
  next_->setEnabled(page < pages);
  last_->setEnabled(page < pages);
}

void PreviewWindow::Print() { PrintWithDialog(document_, bin_, this); }

// Gives an empty path after Cancel, on which the callers do nothing. The extension has to come
// with its dot, which is cut off for the default suffix.
QString PreviewWindow::AskFile(const QString& caption, const QString& extension, const QString& kind) {
  QString name = about_ + ' ' + document_.title.trimmed();
  // These can't stand in a Windows file name: "Sales 1/2" becomes "Sales 1-2".
  name.replace(QRegularExpression(R"([\\/:*?"<>|])"), "-");
  SaveDialog dialog(this, caption, QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation),
                    QString("%1 (*%2)").arg(kind, extension));
  dialog.setAcceptMode(QFileDialog::AcceptSave);
  dialog.setDefaultSuffix(extension.mid(1));
  // When about_ is empty the name still begins with the blank that joins the two parts.
  name = name.trimmed();
  dialog.selectFile(name + extension);
  // Marked without its ending, as desktops do.
  if (auto* field = dialog.findChild<QLineEdit*>("fileNameEdit")) field->setSelection(0, int(name.size()));
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

void PreviewWindow::Save() {
  const QString path = AskFile("Save Report", kReportExtension, "Reports");
  if (!path.isEmpty()) Try([&] { document_.Save(path); });
}

void PreviewWindow::SavePdf() {
  const QString path = AskFile("Save as PDF", ".pdf", "PDF documents");
  if (!path.isEmpty()) Try([&] { SaveAsPdf(document_, path); });
}

void PreviewWindow::Open() {
  const QString path =
      QFileDialog::getOpenFileName(this, "Open Report", {}, QString("Reports (*%1)").arg(kReportExtension));
  if (!path.isEmpty())
    Try([&] {
      // When Load throws, the window keeps its document and about_. After success about_ is
      // cleared, as it belonged to the former report; bin_ stays and holds for the opened one too.
      Show(PrintDocument::Load(path));
      about_.clear();
    });
}
