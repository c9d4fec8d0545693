#pragma once

#include "platform/forms/messages.h"

/// A page of the link's window.
class LinkPage : public QWidget {
 protected:
  /// For a button or a menu: runs the step, and tells the user when it fails.
  std::function<void()> Guarded(std::function<void()> step) {
    return [step] {
      try {
        step();
      } catch (const std::exception& error) {
        ShowError(error.what());
      }
    };
  }

  static QTreeWidget* MakeTree(const char* name) {
    auto* tree = new QTreeWidget;
    tree->setObjectName(name);
    tree->setHeaderHidden(true);
    return tree;
  }
};
