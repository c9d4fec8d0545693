#pragma once

#include "windows/data_entry.h"

/// One way to order and search the list of a table.
struct SearchOrder {
  QString caption;
  QString tag;
  QString column;                        // the first one of the tag
  QString box;                           // the name of the control that is typed in
  std::function<QStringList()> items{};  // where it offers what can be looked for
};

struct SearchSpec {
  QString label = "Search for:";
  std::vector<SearchOrder> orders{};  // the list opens in the first
};

/// An entry window for a table of the whole practice, with a search above its list. Single rows are browsed in the
/// order of the window's table.
class TfrmMaintenance : public TfrmDataEntry {
 protected:
  /// Both must outlive the window.
  TfrmMaintenance(const EntrySpec& spec, const SearchSpec& search) : TfrmDataEntry(spec), search_(search) {}

  bool IsAdding() const { return tbl1.TheState() == View::State::Insert; }
  void AddToSearchBar(const QString& label, QWidget* control);

  void MakeToolBars(QVBoxLayout* layout) override;
  void ShowFields() override;
  void ShowSummary() override;
  /// Shows what other windows and workstations have changed meanwhile.
  void FormActivate() override;
  /// The arrow keys move through the list while the search is typed.
  void keyPressEvent(QKeyEvent* event) override;

 private:
  QWidget* MakeSearchBox(const SearchOrder& order);
  void UseOrder(int chosen);
  void Search(const SearchOrder& order, const QString& text);

  const SearchSpec& search_;
  QWidget* bar_ = nullptr;
  ChoiceBox* orders_ = nullptr;
  std::vector<QWidget*> boxes_;  // one for each order
};
