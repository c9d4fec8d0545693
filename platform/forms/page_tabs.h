#pragma once

#include "platform/forms/form.h"

/// The wheel turns no pages: their titles come under the pointer while a sheet is scrolled.
struct StillTabs : QProxyStyle {
  explicit StillTabs(QObject* owner) { setParent(owner); }
  int styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                QStyleHintReturn* more) const override {
    return hint == SH_TabBar_AllowWheelScrolling ? 0 : QProxyStyle::styleHint(hint, option, widget, more);
  }
};

/// Pages whose field is left before they are turned. Else the focus would pass through other fields on its way to the
/// next page, and the window would take it that the user has come to them.
class PageTabs : public QTabWidget {
 public:
  PageTabs() {
    setUsesScrollButtons(false);
    tabBar()->setStyle(new CloseTabs(this));
    connect(this, &QTabWidget::tabBarClicked, this, &PageTabs::LeaveField);
  }
  void TurnTo(QWidget* page) {
    if (page != currentWidget()) LeaveField();
    setCurrentWidget(page);
  }
  /// Round and round, past the pages that aren't offered.
  void TurnBy(int step) {
    int page = (currentIndex() + step + count()) % count();
    while (page != currentIndex() && !isTabVisible(page)) page = (page + step + count()) % count();
    tabBar()->setFocus();
    setCurrentIndex(page);
    if (!FocusFirstField(currentWidget())) tabBar()->setFocus();
  }

 protected:
  void keyPressEvent(QKeyEvent* event) override {
    if (event->key() == Qt::Key_Tab || event->key() == Qt::Key_Backtab) LeaveField();
    QTabWidget::keyPressEvent(event);
  }

 private:
  /// Less room around the titles, so that eight of them fit on a small screen.
  struct CloseTabs : StillTabs {
    using StillTabs::StillTabs;
    int pixelMetric(PixelMetric metric, const QStyleOption* option, const QWidget* widget) const override {
      return metric == PM_TabBarTabHSpace ? 14 : QProxyStyle::pixelMetric(metric, option, widget);
    }
  };

  void LeaveField() {
    if (isAncestorOf(QApplication::focusWidget())) tabBar()->setFocus();
  }
};
