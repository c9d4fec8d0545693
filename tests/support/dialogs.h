#pragma once

#include "platform/forms/form.h"

/// Does something in the dialog that the next call opens, as its user would; the dialog is closed afterwards.
inline void InNextDialog(std::function<void(Form&)> act) {
  QTimer::singleShot(0, [act] {
    const QPointer<Form> dialog = qobject_cast<Form*>(QApplication::activeModalWidget());
    if (!dialog) qFatal("No dialog was opened");
    act(*dialog);
    if (dialog) dialog->Close();
  });
}
