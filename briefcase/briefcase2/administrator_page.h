#pragma once

#include "platform/tables/database.h"

/// A page of the administrator's window, with what the pages have in common.
class AdministratorPage : public QWidget {
 public:
  /// Asks a run to stop after its present client. False when there is none.
  bool Suspend();

  /// Set by the window: what turns back to its first page.
  std::function<void()> GoBack;

 protected:
  template <class Control, class... Arguments>
  static Control* Named(const char* name, const Arguments&... arguments) {
    auto* control = new Control(arguments...);
    control->setObjectName(name);
    return control;
  }
  /// A button whose errors the user is told.
  QPushButton* Button(const char* name, const QString& caption, std::function<void()> click);
  static QLayout* Titled(const QString& title, const QList<QWidget*>& controls);
  /// For the buttons between two lists.
  static QLayout* Between(const QList<QWidget*>& buttons);

  /// Lays the page out: its sheet, and below it Back and the button that starts its work.
  void Arrange(QLayout* sheet, QPushButton* start = nullptr);
  /// Adds the progress bar and a Suspend button, for pages that call Run.
  void AddSuspend(const char* name);

  /// Does a step for each of `count` things while the window stays awake and only Suspend can be pressed; the user is
  /// then asked `stopQuestion`. False when he stopped it.
  bool Run(int count, const QString& stopQuestion, const std::function<void(int)>& step);
  /// Does a step of a run. When it fails the run goes on, and `who` is named at its end.
  void Attempt(const QString& who, const std::function<void()>& step);
  /// Joins lines for a message, as many as the screen has room for.
  static QString FirstLines(QStringList lines);
  /// Names those, if there are any.
  void TellWhoWasLeftOut(const QString& heading);

  std::shared_ptr<Database> database_;
  QStringList leftOut_;  // who, and why

 private:
  QHBoxLayout* foot_ = nullptr;
  QList<QWidget*> barredInARun_;
  QProgressBar* progress_ = nullptr;
  QPushButton* suspend_ = nullptr;
  bool isRunning_ = false;
  bool isSuspended_ = false;
};

/// Tax years with a tick each.
class YearChecklist : public QListWidget {
 public:
  void Fill(Database& database, Qt::CheckState state);
  QStringList Ticked() const;
  bool AreAllTicked() const { return Ticked().size() == count(); }
};

/// A practice's clients by name, each with his years.
class ClientYearsTree : public QTreeWidget {
 public:
  ClientYearsTree() { setHeaderHidden(true); }
  void Fill(Database& database);
  QString RefNoOf(int client) const { return topLevelItem(client)->data(0, Qt::UserRole).toString(); }
};
