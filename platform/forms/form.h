#pragma once

/// A window of the program: a child of the main window, or a dialog that holds up all others. It frees itself when it
/// closes. Enter presses the push button that has the focus, else its default button; Escape its cancel button; Ctrl+W
/// closes it.
class Form : public QWidget {
  Q_OBJECT
 public:
  explicit Form(const QString& caption = {});
  ~Form() override;

  /// Its own menus. The main window shows them in place of its menus of the same title while the window is active.
  QMenu* AddMenu(const QString& title);
  const QList<QMenu*>& Menus() const { return menus_; }
  void SetDefaultButton(QAbstractButton* button) { defaultButton_ = button; }
  void SetCancelButton(QAbstractButton* button) { cancelButton_ = button; }

  /// Closes the window wherever it is shown; false when it refused.
  bool Close();

  /// A control by its name; an unknown name is an error that names it.
  template <class Control = QWidget>
  Control* Find(const QString& name) const {
    if (auto* control = findChild<Control*>(name)) return control;
    throw std::runtime_error((windowTitle() + " has no control " + name).toStdString());
  }

 protected:
  /// Runs once, before the window is first shown and when the whole object stands: opens tables, fills lists. When the
  /// window can't open it throws a sentence for the user.
  virtual void FormCreate() {}
  /// The window has come to the front of the main window, or has left it.
  virtual void FormActivate() {}
  virtual void FormDeactivate() {}
  /// False keeps the window open.
  virtual bool FormCloseQuery() { return true; }
  /// What remains to be done when the window closes.
  virtual void FormClose() {}

  /// Runs one step of the user's work. When it fails the user is told, and the answer is false.
  bool Try(const std::function<void()>& step);

  void closeEvent(QCloseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  friend Form* Open(std::unique_ptr<Form> form);
  friend void OpenModal(std::unique_ptr<Form> form);
  friend class MdiMainWindow;
  bool Create();

  QList<QMenu*> menus_;
  QPointer<QAbstractButton> defaultButton_;
  QPointer<QAbstractButton> cancelButton_;
  bool isClosed_ = false;
};

/// A button that leaves the focus in the field until the click is whole: a message on leaving the field would swallow
/// it.
QPushButton* MakeButton(const QString& name, const QString& caption, QWidget* parent = nullptr);
/// Leaves the field for a button that was pressed. False when the field took the focus back, or the button has gone.
bool LeaveFieldFor(QAbstractButton* button);
/// Puts the focus on the first control of a sheet that takes typing, after `before` if that is said. False without one.
bool FocusFirstField(QWidget* sheet, QWidget* before = nullptr);

/// Shows a new window inside the main window; without a main window it stands alone. Nothing when it refused to open:
/// the user has been told why.
Form* Open(std::unique_ptr<Form> form);
/// Shows a new window that holds up all others, and returns when it is closed.
void OpenModal(std::unique_ptr<Form> form);
