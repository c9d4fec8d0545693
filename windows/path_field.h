#pragma once

/// A folder that is typed, or picked with the button beside the text. It starts with the program's folder.
class PathField : public QWidget {
 public:
  explicit PathField(const QString& name = "edSource");

  /// The real path, however it was typed; "" while the field is empty.
  QString Folder() const;
  /// For a setting that all workstations read: a drive lies elsewhere on each.
  QString AsTyped() const { return text_->text().trimmed(); }
  void SetFolder(const QString& folder);

  /// The user has finished typing another folder, or has picked one.
  std::function<void()> Changed;

 protected:
  /// Enter in the text takes the folder, and doesn't go on to the window's default button.
  void keyPressEvent(QKeyEvent* event) override;

 private:
  void Pick();
  void TellOfChange();

  QLineEdit* text_;
  QString told_;
};

/// Whether a practice's tables lie in the folder.
bool IsPracticeFolder(const QString& folder);
