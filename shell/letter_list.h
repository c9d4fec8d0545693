#pragma once

/// What writes the letters; set by the part of the program that does.
struct LetterFunctions {
  /// Merges a template for the clients of a batch, or for the current client when no batch is named.
  std::function<void(const QString& letter, const QString& batch)> Merge;
  std::function<void()> NewTemplate;
  std::function<void(const QString& letter)> EditTemplate;
};
LetterFunctions& TheLetterFunctions();

/// The main menu's letters: the templates in the folder "letters" beside the program. The pop-up menu adds and edits
/// them, and says for whom they are written.
class LetterList : public QListWidget {
 public:
  /// `right` is what the user needs for everything in the pop-up menu.
  explicit LetterList(const QString& right = "GENADM");
  void Merge();

 protected:
  void showEvent(QShowEvent* event) override;

 private:
  void ListTemplates();
  void Run(const std::function<void(const QString& letter)>& step, bool needsLetter);

  QAction* forCurrentClient_;
  QAction* forBatch_;
};
