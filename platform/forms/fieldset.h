#pragma once

#include "platform/forms/fields.h"

class Database;

/// What is wrong with a row, and the control to mend it in.
struct Fault {
  QString text;
  QString control = {};
};

/// The colour of texts that are barred and yet there to be read, on a light desktop or a dark one.
QColor BarredTextColor();

/// The controls of a window that are bound to columns. Builds them from lists of fields, finds them again by their
/// column, their own name or, for boxes and pages, their title, and tells what the user does with them.
class FieldSet : public QObject {
  Q_OBJECT
 public:
  /// `year` decides on fields that only some tax years have.
  FieldSet(std::shared_ptr<Database> database, RowSet* rows, int year, QObject* parent);
  /// Further rows, whose columns are written with the name of their table: "ACCINFO.SALES".
  void AddRows(const QString& table, RowSet* rows);
  /// The window's own rows and the further ones, as far as they can be changed.
  const std::vector<View*>& Views() const { return views_; }

  /// A panel with these fields, labels and controls aligned.
  QWidget* Build(const FieldList& fields);

  /// Bars every control, whatever else is said of it; pages can still be turned.
  void SetLocked(bool locked);

  // Each of these takes labels along. Fields that the year doesn't have are passed over, an unknown name is an error.
  void Enable(const QStringList& names, bool on = true);
  void Show(const QStringList& names, bool on = true);
  void SetReadOnly(const QStringList& names, bool on = true);
  /// Tab passes over what a choice has filled in; a click still reaches it.
  void SkipByTab(const QStringList& names, bool on = true);
  /// In red, as what isn't the value that was worked out.
  void Mark(const QStringList& names, bool on = true);
  /// Has them show nothing, where what their columns hold doesn't apply to the row.
  void Blank(const QStringList& names, bool on = true);
  void Relabel(const QString& name, const QString& text);
  void SetItems(const QString& name, const Items& items);
  /// Lists that offer what a table holds read it anew.
  void RefreshLists();
  void Focus(const QString& name);
  /// Turns the pages on view forward by 1 or back by -1, and goes to the first field.
  void TurnPage(int step);
  /// The first control of that name; nothing when the year doesn't have it.
  QWidget* Control(const QString& name) const;
  /// What a control holds, and what one without a column is to show.
  Value Held(const QString& name) const;
  void Put(const QString& name, const Value& value);

  /// The row as the controls show it, with typed text that its columns don't hold yet.
  Row Draft() const;
  /// The first typed text that its column can't take.
  std::optional<Fault> Problem() const;
  /// Puts typed text into the columns.
  void Write();

 signals:
  /// A text has changed, by a keystroke or from code, and its column doesn't hold it yet.
  void Typed(const QString& name);
  /// A column has taken over another value, from its control or from code; or a control without a column has.
  void Changed(const QString& name);
  void Entered(const QString& name);
  /// The focus went on to another control of the window, and the column holds what was typed.
  void Left(const QString& name);
  void Clicked(const QString& buttonName);

 private:
  struct Part {
    QStringList names;
    QWidget* control = nullptr;
    QWidget* label = nullptr;
    Binding* binding = nullptr;
    bool isEnabled = true;
    bool isOptional = false;
  };

  /// The fields that the year has; the others are passed over.
  std::vector<const Field*> OfTheYear(const FieldList& fields);
  bool IsOfTheYear(const Field& field) const;
  void Fill(QGridLayout* grid, const FieldList& fields);
  void FillTable(QGridLayout* grid, const Field& table);
  QWidget* MakeControl(const Field& field);
  QWidget* MakeBound(const Field& field);
  QLabel* MakeLabel(const Field& field, QWidget* control);
  void Register(const Field& field, QWidget* control, Binding* binding = nullptr);
  void SetLabel(QWidget* control, QLabel* label);
  void ApplyEnabled(const Part& part);
  void SetPartReadOnly(Part& part, bool on);
  void PassOver(const Field& field);
  void Follow(RowSet* rows, const QString& prefix);
  Items ItemsOf(const Field& field) const;
  std::vector<Part*> Find(const QString& name);
  void WatchClicksOn(QWidget* control);
  bool eventFilter(QObject* watched, QEvent* event) override;
  void FollowFocus(QWidget* now);

  std::shared_ptr<Database> database_;
  RowSet* rows_;
  std::map<QString, RowSet*> otherRows_;
  std::vector<View*> views_;
  int year_;
  std::list<Part> parts_;
  std::vector<std::pair<QComboBox*, Field>> lists_;
  QSet<QString> passedOver_;
  bool isLocked_ = false;
  QPointer<QWidget> entered_;
  QPointer<QAbstractButton> pressed_;  // a tick or option that the mouse has gone down on
};
