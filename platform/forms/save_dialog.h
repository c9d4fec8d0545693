#pragma once

/// Asks where to save. Stays until the file has a name: with nothing before its ending it would be a hidden one.
class SaveDialog : public QFileDialog {
 public:
  using QFileDialog::QFileDialog;

  int exec() override {
    while (QFileDialog::exec() == Accepted) {
      if (HasName()) return Accepted;  // the desktop's own dialog takes what it likes
    }
    return Rejected;
  }

  /// Gives every name the default ending. Qt's own dialog takes what follows a dot for one, as in "J. Smith 2004".
  void accept() override {
    auto* const typed = findChild<QLineEdit*>("fileNameEdit");
    const QString path = selectedFiles().value(0);
    const QString ending = defaultSuffix().isEmpty() ? QString() : '.' + defaultSuffix();
    if (typed && !path.endsWith(ending, Qt::CaseInsensitive) && !QFileInfo(path).isDir()) {
      typed->setText(typed->text() + ending);
    }
    if (!typed || HasName()) QFileDialog::accept();
  }

 private:
  /// KDE's dialog puts the ending after one in capitals, too: ".PDF.pdf". The filters hold it: "PDF documents (*.pdf)".
  bool HasName() const {
    const QFileInfo file(selectedFiles().value(0));
    const QString name = file.completeBaseName().trimmed();
    const bool isEnding = !nameFilters().filter("(*" + name + ')', Qt::CaseInsensitive).isEmpty();
    return file.isDir() || !(name.isEmpty() || isEnding);
  }
};
