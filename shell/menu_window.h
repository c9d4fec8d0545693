#pragma once

#include "platform/forms/form.h"
#include "shell/menu_items.h"
#include "windows/menu_row.h"

/// The main menu: a tree of sections, and the list of the selected one. Double click, Enter or the space key runs an
/// item. Ticks show which sections hold data. It stands at the left of the main window, where no other window covers
/// it.
class TfrmDemoMenu1 : public Form, public MenuOfWindows {
 public:
  TfrmDemoMenu1();
  ~TfrmDemoMenu1() override;
  /// Nothing before the main menu is made.
  static TfrmDemoMenu1* The();

  /// Makes the client's MENU row if it is missing, and draws client, lists and ticks anew.
  void RefreshMenu() override;
  /// From the selected section on: opens every entry window with a flag, one after another, or prints every report with
  /// a tick.
  void Auto1Click();
  /// While auto mode runs, opens the next window.
  void AutoMode() override;
  void EndAutoMode() { autoPlace_ = -1; }

  void SelectNode(const QString& caption);
  /// Puts the keyboard to the list, where it was left.
  void TakeFocus() { lists_->currentWidget()->setFocus(); }

 protected:
  bool eventFilter(QObject* object, QEvent* event) override;

 private:
  struct Entry {
    const MenuNode* node;
    const MenuItem* item;
  };
  /// The items below a node in order, with the lists that items open in their places.
  static std::vector<Entry> EntriesOf(const MenuNode& node);
  static std::vector<Entry> EntriesOf(MenuNode::Kind kind);

  void BuildTree();
  QListWidget* MakeList(const MenuNode& node);
  void FillList(const MenuNode& node, QListWidget* list);
  void StoreGroupFlags();
  void ShowClient();
  const MenuNode& SelectedNode() const;
  void ShowListOf(const MenuNode& node);
  void RunSelected(const MenuNode& node, const QListWidgetItem* item);
  /// Opens the first window from this place on that auto mode has something to do in.
  void OpenFrom(qsizetype place);
  void PrintTicked(const MenuNode& node);

  QLabel* client_;
  QTreeWidget* tree_;
  QStackedWidget* lists_;
  std::map<const MenuNode*, QListWidget*> listOf_;
  std::map<const MenuNode*, QTreeWidgetItem*> lineOf_;
  QString shownClient_;
  std::vector<Entry> autoEntries_;
  qsizetype autoPlace_ = -1;  // of the entry that was opened last; -1 while auto mode is off
};

/// Closes every child window but the one that asks; false when one of them refuses or a record is being edited.
bool CloseClientWindows(const QWidget* asking = nullptr);
