/*
 * Edits a folder as text and calls Changed when the folder it stands for becomes another. Typing
 * and picking both end in TellOfChange, which compares with told_; SetFolder updates told_ itself,
 * so a folder set by the program isn't announced.
 */
#include "windows/path_field.h"

#include "platform/files/paths.h"

PathField::PathField(const QString& name) : text_(new QLineEdit) {
  auto* browse = new QPushButton("&Browse...");
  setObjectName(name);
  setFocusProxy(text_);
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins({});
  layout->addWidget(text_, 1);
  layout->addWidget(browse);
  SetFolder(Paths::ProgramFolder());

  connect(text_, &QLineEdit::editingFinished, this, &PathField::TellOfChange);
  connect(browse, &QPushButton::clicked, this, &PathField::Pick);
}

QString PathField::Folder() const {
  const QString typed = AsTyped();
  return typed.isEmpty() ? typed : Paths::Resolve(typed);
}

void PathField::SetFolder(const QString& folder) {
  text_->setText(QDir::toNativeSeparators(folder));
  told_ = Folder();
}

void PathField::keyPressEvent(QKeyEvent* event) {
  const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  // An Enter that isn't passed on stays accepted and goes no further up. On the button it still
  // has to go on.
  if (!isEnter || qobject_cast<QPushButton*>(focusWidget())) QWidget::keyPressEvent(event);
}

void PathField::Pick() {
  const QString picked = QFileDialog::getExistingDirectory(this, "Select a folder", Folder());
  if (picked.isEmpty()) return;
  text_->setText(QDir::toNativeSeparators(picked));
  TellOfChange();
}

void PathField::TellOfChange() {
  const QString folder = Folder();
  // told_ is replaced before Changed runs, so a second editingFinished for the same text stays
  // silent.
  if (std::exchange(told_, folder) != folder && Changed) Changed();
}

bool IsPracticeFolder(const QString& folder) {
  return !folder.isEmpty() && QFileInfo(Paths::Resolve(folder + "/GENINFO.DBF")).isFile();
}
