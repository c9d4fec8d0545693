#pragma once

/// Calendar years in which tax years start, both ends included.
struct Years {
  int first = 0;
  int last = 9999;
  bool Holds(int year) const { return first <= year && year <= last; }
};

/// What must hold before an item of a list runs, besides its own conditions.
struct Gate {
  QString right;
  enum Selection { Nothing, Client, Business } selection = Nothing;
  Years years = {};  // outside them nothing of the list is available
};

/// One line of the main menu. What is made with a value is registered under the class name and the value:
/// "TFrmForm11(1)".
struct MenuItem {
  MenuItem(const QString& itemCaption, const QString& itemTarget, const QString& menuColumns = {})
      : caption(itemCaption), target(itemTarget), columns(menuColumns.split(' ', Qt::SkipEmptyParts)) {}

  QString caption;
  QString target;       // the name its window, report or action is registered under, or the node whose list it opens
  QStringList columns;  // of the client's MENU row; the highest flag draws the picture
  Years listed = {};    // years whose lists have the item
  Years valid = {};     // years in which it runs; in others it says `otherwise`
  QString otherwise;
  QString alsoRight;
  QString marker;  // a file that must lie beside the program, or it says `withoutMarker`
  QString withoutMarker;
  bool needsData = false;      // runs only when its flag is 2
  bool inAuto = true;          // auto mode opens it
  bool withoutClient = false;  // runs before a client is selected

  // Each states one of these conditions, so that a list reads line by line.
  MenuItem&& Listed(int first, int last = 9999) && { return listed = {first, last}, std::move(*this); }
  MenuItem&& Only(int first, int last, const QString& message) && {
    return valid = {first, last}, otherwise = message, std::move(*this);
  }
  MenuItem&& Right(const QString& right) && { return alsoRight = right, std::move(*this); }
  MenuItem&& Marked(const QString& file, const QString& message) && {
    return marker = file, withoutMarker = message, std::move(*this);
  }
  MenuItem&& WithData() && { return needsData = true, std::move(*this); }
  MenuItem&& NotInAuto() && { return inAuto = false, std::move(*this); }
  MenuItem&& WithoutClient() && { return withoutClient = true, std::move(*this); }
};

/// One node of the menu's tree with its list. A node without items shows the list of its first child.
struct MenuNode {
  enum Kind { Entry, Reports, Letters, Other };

  MenuNode(const QString& nodeCaption, int nodeDepth, const QString& listName, Kind nodeKind, const Gate& nodeGate,
           std::vector<MenuItem> listItems = {}, const QString& groupColumnOfMenu = {})
      : caption(nodeCaption),
        depth(nodeDepth),
        list(listName),
        kind(nodeKind),
        gate(nodeGate),
        items(std::move(listItems)),
        groupColumn(groupColumnOfMenu) {}

  QString caption;
  int depth;
  QString list;  // the name of the list's control
  Kind kind;
  Gate gate;
  std::vector<MenuItem> items;
  QString groupColumn;  // of the MENU row: holds the highest flag of the list
};

/// The whole menu, in the tree's order: the client's return first, then what the practice does around it.
const std::vector<MenuNode>& MenuNodes();
std::vector<MenuNode> ClientNodes();
std::vector<MenuNode> PracticeNodes();
/// The node with this caption; nothing when there is none.
const MenuNode* FindMenuNode(const QString& caption);
