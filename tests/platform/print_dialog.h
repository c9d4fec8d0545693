#pragma once

#include <QPrintDialog>

/// Answers the print dialog that the next call opens: with a PDF file, or with Cancel when there is no name.
inline void PrintNextInto(const QString& file) {
  QTimer::singleShot(0, [file] {
    auto* dialog = qobject_cast<QPrintDialog*>(QApplication::activeModalWidget());
    if (!dialog) qFatal("No print dialog was opened");
    if (file.isEmpty()) return dialog->reject();
    auto* printers = dialog->findChild<QComboBox*>("printers");
    printers->setCurrentIndex(printers->count() - 1);
    dialog->findChild<QLineEdit*>("filename")->setText(file);
    dialog->findChild<QDialogButtonBox*>()->button(QDialogButtonBox::Ok)->click();
  });
}
