#pragma once

#include "platform/tables/view.h"

/// What the views of a window hold just before they are saved. When a save over several tables fails halfway, the files
/// are as before, but the views that had their turn have left their edit: Restore brings them back into it.
class UnsavedRows {
 public:
  /// The window's own view comes first.
  explicit UnsavedRows(const std::vector<View*>& views);
  void Restore();

 private:
  struct Unsaved {
    View* view;
    bool wasChanging;
    int record;  // of a new row: the one that it was posted as
    Row values;
  };
  static void Restore(const Unsaved& row);

  std::list<Unsaved> rows_;
  QObject listener_;
};
