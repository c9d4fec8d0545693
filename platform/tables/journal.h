#pragma once

#include "platform/tables/change_list.h"
#include "platform/tables/shared_file.h"

class SessionList;

/// Makes changes whole. Whoever changes tables of a folder holds its one write lock from the first row to the last, and
/// notes here what the files held before. What a killed program left half done is undone by whoever opens or changes a
/// table next.
class Journal {
 public:
  Journal(const QString& folder, SessionList& sessions);

  /// Makes the file where there is none yet, also in an empty folder.
  void Open();
  /// False for whoever may only read the folder.
  bool CanBegin() const { return file_ && file_->CanWrite(); }
  /// Changes that begin inside another one belong to it. Undone alone, they leave it going.
  void Begin();
  void End();
  void Undo();
  int Depth() const { return int(starts_.size()); }
  /// What a table that is written has to do when the outermost change ends.
  struct Writer {
    /// Sends what was written to a server; the change is undone where that fails.
    std::function<void()> send;
    /// Just before others may go on, after a change that was undone, too. Must not throw.
    std::function<void(bool isSaved)> leave;
  };
  void AtEnd(Writer writer) { writers_.push_back(std::move(writer)); }
  void Send();
  /// An error when the server has given the lock to others while this workstation was away.
  void CheckLocked() const;
  /// The running change writes this table.
  void Writes(const QString& table) { written_ << table; }
  /// Another one whenever rows in memory may be old: the lock was just taken, or something was undone.
  int Moment() const { return moment_; }
  /// How often something was undone here.
  int UndoneCount() const { return undone_; }

  /// Whether the running change has anything to undo.
  bool IsOpen() const { return head_.isOpen; }
  /// To be called before these bytes of a table are overwritten.
  void KeepBytes(const SharedFile& table, qint64 from, QByteArrayView bytes);
  /// To be called before rows are added to a table that has `count` of them.
  void KeepCount(const SharedFile& table, int count);
  /// Undoes what a killed program left, if it can. If not, tables can be read, and the next change says why it fails.
  void CleanUp();
  /// Has the next CleanUp ask a server, however lately one did.
  void AskAgain() { looked_.invalidate(); }
  ChangeList& Changes() { return changes_; }
  /// Has something done whenever its file was replaced, deleted or out of reach, and is opened anew.
  void WhenOpenedAnew(std::function<void()> step) { openedAnew_ = std::move(step); }

 private:
  struct Head {
    quint32 change = 0;  // only entries with this number count
    quint32 isOpen = 0;
  };
  void OpenAnew();
  bool Lock(int patience);
  void WaitForLock();
  void Keep(const SharedFile& table, qint64 place, QByteArrayView bytes);
  void PlayBack(qint64 start);
  void Close();
  void Unlock(bool isSaved);

  SessionList& sessions_;
  QString folder_;
  std::unique_ptr<SharedFile> file_;
  ChangeList changes_;
  Head head_;
  std::vector<qint64> starts_;  // where the entries of each change that has begun start
  qint64 end_ = 0;
  std::set<const SharedFile*> kept_;   // the tables that have entries
  std::map<QString, qint64> counted_;  // where a table's last count was kept
  std::optional<qint64> spoilt_;       // where the entries start that could not be undone
  std::function<void()> openedAnew_;
  QElapsedTimer looked_;
  std::vector<Writer> writers_;
  QStringList written_;
  int moment_ = 0, undone_ = 0;
};

/// One change: undone unless it comes to its End.
class JournalChange {
 public:
  explicit JournalChange(Journal& journal) : journal_(&journal) { journal.Begin(); }
  ~JournalChange();
  JournalChange(const JournalChange&) = delete;
  JournalChange& operator=(const JournalChange&) = delete;
  void End() {
    journal_->Send();
    std::exchange(journal_, nullptr)->End();
  }

 private:
  Journal* journal_;
};
