#pragma once

#include "platform/print/document.h"

/// The pages of a document one under another, at any size; only what is in sight is painted.
class PageView : public QAbstractScrollArea {
  Q_OBJECT
 public:
  enum Zoom { FitWidth = 0, WholePage = -1 };  // else per cent

  explicit PageView(QWidget* parent = nullptr);
  void Show(const PrintDocument* document);
  void SetZoom(int zoom);
  /// What is shown now, in per cent, whatever the zoom was set to.
  int Percent() const;
  /// The page in sight, from 1.
  int Page() const;
  void GoToPage(int page);

 signals:
  void PageChanged();

 protected:
  void paintEvent(QPaintEvent*) override;
  void resizeEvent(QResizeEvent*) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  double Scale() const;  // pixels to a point
  void Arrange();

  const PrintDocument* document_ = nullptr;
  int zoom_ = FitWidth;
  std::vector<int> tops_;  // of each page, in pixels; one more for the end
};
