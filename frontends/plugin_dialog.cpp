/*
 * Binds a separately installed library at run time and supplies the menu, client heading and page
 * ticks from which a derived dialog is put together. LoadLibrary has to succeed before Call is
 * used, since Call looks up its export through Resolve each time. The menu reaches the derived
 * class through the virtual Preview and Print, and TickedPages reads back the boxes that
 * BuildPageBoxes made.
 */
#include "frontends/plugin_dialog.h"

#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/mdimainwindow.h"
#include "windows/scope.h"

void PluginDialog::LoadLibrary(const QString& name, const QString& notInstalled) {
  library_.setFileName(QCoreApplication::applicationDirPath() + '/' + name);
  if (!library_.load()) Fail(notInstalled);
  // Checked after the load, so a library that isn't installed is reported before a missing
  // selection.
  RequireSelection(Scope::ClientYear);
}

// The pointer carries no signature: the argument types given to Call must match the export
// exactly, as nothing checks them.
QFunctionPointer PluginDialog::Resolve(const QString& name) {
  const QFunctionPointer function = library_.resolve(name.toLatin1());
  if (!function) Fail(library_.fileName() + " is not of this version of the program: it lacks " + name + '.');
  return function;
}

void PluginDialog::BuildFileMenu() {
  QMenu* file = AddMenu("&File");
  const auto add = [&](const char* name, const QString& text, const std::function<void()>& step) {
    // The step is copied, because the action outlives this call.
    QAction* action = file->addAction(text, this, [this, step] { Try(step); });
    action->setObjectName(name);
    return action;
  };
  add("Select", "&Select", [this] { SelectClient(); });
  add("Close", "&Close", [this] { Close(); });
  file->addSeparator();
  // Only these two go into printing_, so EnablePrinting leaves the rest of the menu alone.
  printing_ << add("PrintPreview", "Print Pr&eview", [this] { Preview(); });
  printing_ << add("Print", "&Print", [this] { Print(); });
  file->addSeparator();
  add("Exit", "E&xit", [] {
    if (MdiMainWindow* main = MdiMainWindow::The()) main->Exit1Click();
  });
}

void PluginDialog::EnablePrinting(bool on) {
  for (QAction* action : printing_) action->setEnabled(on);
}

void PluginDialog::SelectClient() {
  // Later, because another client closes this window.
  if (MdiMainWindow* main = MdiMainWindow::The()) QTimer::singleShot(0, main, [main] { main->Select1Click(); });
}

QWidget* PluginDialog::BuildClient() {
  const Row client = OpenTableRows("GENINFO", {{"REF_NO", session.CurrentRefNo}}, session.DBConnectStr)->Current();
  const QString name = (client.Text("CHRISTIAN") + ' ' + client.Text("SURNAME")).simplified();
  // All three texts are filled in at one go, so a "%2" within a name would stay as it is.
  auto* label = new QLabel(QString("%1 (%2), tax year %3").arg(name, session.CurrentRefNo, session.CurrentTaxYear));
  label->setObjectName("pnlSelectAClient");
  // Otherwise the label might take a name with tags in it for rich text.
  label->setTextFormat(Qt::PlainText);
  return label;
}

QWidget* PluginDialog::BuildPageBoxes(int count) {
  auto* panel = new QGroupBox("Select Pages To Print:");
  panel->setObjectName("pnlPagesToPrint");
  auto* layout = new QVBoxLayout(panel);
  const auto add = [&](const QString& name, const QString& caption) {
    auto* box = new QCheckBox(caption);
    box->setObjectName(name);
    box->setChecked(true);
    layout->addWidget(box);
    return box;
  };
  QCheckBox* all = add("chkbAllPages", "All Pages ");
  for (int page = 1; page <= count; ++page) {
    pageBoxes_.push_back(add(QString("chkbPage%1").arg(page), QString("Page %1").arg(page)));
    // Listens to clicked, which setChecked doesn't emit, so this handler and the one for all pages
    // don't set each other off. With two pages, clearing one leaves 1 against 2 and clears the box
    // for all.
    connect(pageBoxes_.back(), &QCheckBox::clicked, this,
            [this, all] { all->setChecked(TickedPages().size() == pageBoxes_.size()); });
  }
  connect(all, &QCheckBox::clicked, this, [this](bool isTicked) {
    // Ticking the box for all ticks each page; clearing it leaves the pages as they are.
    for (QCheckBox* page : pageBoxes_) page->setChecked(isTicked || page->isChecked());
  });
  layout->addStretch();
  return panel;
}

std::vector<int> PluginDialog::TickedPages() const {
  std::vector<int> pages;
  for (size_t i = 0; i < pageBoxes_.size(); ++i) {
    // Pages count from 1, so index 0 gives page 1.
    if (pageBoxes_[i]->isChecked()) pages.push_back(int(i) + 1);
  }
  return pages;
}
