#pragma once

#include "platform/print/document.h"

class PageView;

/// The window in which a report is read before it is printed or saved; it opens saved reports too.
class PreviewWindow : public QMainWindow {
  Q_OBJECT
 public:
  explicit PreviewWindow(const PrintDocument& document = {}, const QString& bin = {}, const QString& about = {});

  void Open();
  void Save();
  void SavePdf();
  void Print();

 private:
  void MakeTools();
  void Show(const PrintDocument& document);
  void ShowState();
  void Zoom(int steps);
  QString AskFile(const QString& caption, const QString& extension, const QString& kind);

  PrintDocument document_;
  QString bin_;
  QString about_;
  PageView* view_;
  QSpinBox* page_;
  QLabel* count_;
  QComboBox* zoom_;
  QList<QAction*> withDocument_;  // of use only when there is something to show
  QAction *first_, *previous_, *next_, *last_;
};
