#pragma once

#include "platform/tables/row.h"

class Binding;

/// A date as people type it: 31/12/2004, 31-12-2004, 31.12.2004 or 31122004.
QDate TypedDate(QString text);
double TypedNumber(const QString& text);
/// A date or an amount, of which no part means anything by itself.
bool IsFigure(const Column& column);
/// Runs what shows a text anew: the same one keeps its mark, and the cursor its place.
void KeepMark(QLineEdit* edit, const std::function<void()>& show);

/// The line in which a field's text is typed. It marks what the next text is to take the place of: a figure typed
/// before, into or behind another one would become a third.
class TypedLine : public QObject {
 public:
  TypedLine(QLineEdit* edit, Binding* field);

  /// Takes nothing but amounts or dates, as the field's column is.
  void TakeFigures();
  /// Runs what shows the column's value. Another one than before is marked when the keyboard is there already.
  void Show(const std::function<void()>& show);
  /// What is wrong with a typed amount. `length` limits its whole digits when it is above 0.
  QString ProblemOfAmount(int length) const;

 private:
  bool eventFilter(QObject* watched, QEvent* event) override;
  void Press(QMouseEvent* press);
  /// Has what a middle click or drop pastes take the place of the text, if it can be pasted.
  bool PasteOver(QEvent* paste);
  /// Whether a figure went into the old one and is lost there: 950 among or behind its cents, or a 0 at either end.
  bool LooksAsShown(const QString& amount) const;
  /// Nobody is typing it.
  bool IsFigureOnFile() const;
  bool IsZero() const;

  QLineEdit* edit_;
  Binding* field_;
  QString shown_;           // until all of it is typed anew
  qsizetype behind_ = 0;    // how many letters stand behind what was typed last
  bool isMarked_ = false;   // all of it
  bool wasMarked_ = false;  // when the keyboard went elsewhere
  bool isNew_ = false;      // it was shown by the press that is about to arrive
  bool givesWay_ = false;   // to what is typed after this click
  bool isHeld_ = false;     // the mark, while a button is down
};
