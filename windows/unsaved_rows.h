#pragma once

#include "platform/tables/view.h"

/// What the views of a window hold just before they are saved. When a save over several tables fails halfway, the files
/// are as before, but the views that had their turn have left their edit: Restore brings them back into it.
class UnsavedRows {
 public:
  /// The window's own view comes first.
  UnsavedRows(std::shared_ptr<Database> database, const std::vector<View*>& views);
  /// Fails while the folder is away, unless no view has left its edit. Then it can be tried again.
  void Restore();

 private:
  struct Unsaved {
    View* view;
    View::Change change;
  };

  std::shared_ptr<Database> database_;
  std::vector<Unsaved> rows_;
};
