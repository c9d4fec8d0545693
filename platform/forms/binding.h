#pragma once

#include "platform/tables/view.h"

/// One of the choices of a list or radio group: what it says, and the value that is stored for it.
struct Item {
  QString caption;
  Value value;
  Item(const QString& caption) : caption(caption), value(caption) {}
  Item(const char* caption) : Item(QString(caption)) {}
  Item(const QString& caption, const Value& value) : caption(caption), value(value) {}
};
using Items = std::vector<Item>;
/// A long caption in several lines; buttons don't wrap theirs.
QString Wrapped(const QString& caption);

/// Ties a control to a column. The control shows the current row's value. Ticks and choices are written at once, typed
/// text when the control is left or the row is posted; nothing is written unless the row is being edited or inserted.
/// Without rows the control keeps its value to itself.
class Binding : public QObject {
  Q_OBJECT
 public:
  QWidget* Control() const { return control_; }
  RowSet* Rows() const { return rows_; }
  const Column& TheColumn() const { return column_; }

  /// What the control holds, in the letters that tables have; the column may not hold it yet.
  virtual Value Held() const = 0;
  /// Typed text that the column hasn't taken over yet.
  bool IsPending() const { return isPending_; }
  /// What is wrong with the typed text: "'31/02/2004' is not a valid date". Empty when nothing is.
  virtual QString Problem() const { return {}; }
  /// Writes typed text into the column. A faulty text stays where it is.
  void Write();
  /// Shows the column's value.
  void Show();
  /// Shows nothing, whatever the column holds.
  void SetBlank(bool on);
  /// Has a control without a column show this.
  void Put(const Value& value);

 signals:
  /// The control has changed, by a keystroke or from code, and no column holds it yet.
  void Typed();

 protected:
  Binding(QWidget* control, RowSet* rows, const QString& column);
  virtual void Display(const Value& value) = 0;
  /// The control holds another value: to be written at once, or when it is left.
  void Take(bool atOnce);

 private:
  View* ChangingView() const;

  QWidget* control_;
  RowSet* rows_;
  Column column_;
  bool isPending_ = false;
  bool isDisplaying_ = false;
  bool isBlank_ = false;
};

/// A line edit becomes one for texts, numbers or dates as its column is. `decimals` is how many a number shows: as many
/// as the column has when it is below 0. `length` is the most characters that can be typed, or whole digits of a
/// number, those of the column when it is 0; what is on file shows whole, however long it is.
Binding* BindEdit(QLineEdit* edit, RowSet* rows, const QString& column, int decimals = -1, int length = 0);
Binding* BindMemo(QPlainTextEdit* memo, RowSet* rows, const QString& column);
/// Stores a logical value, or "Y" and "N" in a column of text.
Binding* BindTick(QCheckBox* tick, RowSet* rows, const QString& column);
/// An editable box also takes free text. Either kind shows the stored text even when the list lacks it.
Binding* BindList(QComboBox* list, RowSet* rows, const QString& column, const Items& items = {});
void SetItems(QComboBox* list, const Items& items);
/// Leads the keyboard to a control, where what is typed takes the place of its text.
void FocusToType(QWidget* control);

/// Radio buttons side by side, or below one another when they need the room. An "&" in a caption marks its key and is
/// never stored. The focus lands on the chosen one.
class ChoiceBox : public QWidget {
  Q_OBJECT
 public:
  explicit ChoiceBox(QWidget* parent = nullptr);
  void SetItems(const Items& items);
  /// The chosen item's value; empty when none is chosen.
  Value Chosen() const;
  void Choose(const Value& value);
  QList<QAbstractButton*> Buttons() const { return buttons_->buttons(); }

 signals:
  void Changed();

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void LeadFocusTo(QAbstractButton* button);

  Items items_;
  QButtonGroup* buttons_;
};
Binding* BindChoice(ChoiceBox* choice, RowSet* rows, const QString& column);
