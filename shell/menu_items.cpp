#include "shell/menu_items.h"

const std::vector<MenuNode>& MenuNodes() {
  static const std::vector<MenuNode> nodes = [] {
    std::vector<MenuNode> all = ClientNodes();
    std::ranges::move(PracticeNodes(), std::back_inserter(all));
    return all;
  }();
  return nodes;
}

const MenuNode* FindMenuNode(const QString& caption) {
  const auto found = std::ranges::find(MenuNodes(), caption, &MenuNode::caption);
  return found == MenuNodes().end() ? nullptr : &*found;
}
