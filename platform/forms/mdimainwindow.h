#pragma once

class Form;

/// The program's main window, which holds the others. The program derives its own from it.
class MdiMainWindow : public QMainWindow {
  Q_OBJECT
 public:
  MdiMainWindow();
  ~MdiMainWindow() override;
  /// Nothing in a program or test without one.
  static MdiMainWindow* The();

  QMdiArea* Area() const { return area_; }
  void Show(Form* form);
  /// The open window of that name; nothing when there is none.
  Form* OpenWindow(const QString& name) const;
  /// Brings an open window to the front, with the keyboard.
  void Activate(Form* form);
  /// The child window in front; nothing when there is none.
  Form* ActiveForm() const;

  /// How to arrange the windows, followed by the open ones.
  QMenu* WindowMenu() const { return windowMenu_; }
  /// Bars the arranging of windows while one of them is being edited.
  void SetArrangingEnabled(bool enabled);

  /// Every child window forwards its File/Select, File/Exit and Help to these.
  virtual void Select1Click() {}
  virtual void Exit1Click() { close(); }
  virtual void KestraHelpClick(int helpContext = 0) { Q_UNUSED(helpContext); }

 private:
  void BringForward(Form* form);
  void ListWindows();
  /// Below one another, or side by side.
  void Tile(Qt::Orientation orientation);

  QMdiArea* area_;
  QMenu* windowMenu_;
  QList<QAction*> arranging_;
  QPointer<Form> front_;
  std::vector<std::pair<QAction*, QString>> replaced_;  // own menus in whose place the front's stand, with their titles
};
