#pragma once

/// Says so when a folder of tables is away: there is none, or only the empty one on which a drive is mounted.
void CheckReachable(const QString& folder);
/// Whether the system says that there is no such file, as against one that can't be asked for.
bool IsMissing(const QString& path);

/// Whether an open file lies on a server.
bool IsOnServer(int file);
/// Whether a file, or the folder of one that isn't there yet, lies on a Windows or Samba server. There, no file takes
/// an open one's place.
bool IsOnWindowsServer(const QString& path);

/// A file that programs on several workstations use at once: bytes by position, and locks that all of them respect.
/// What tables need of the operating system is in here.
class SharedFile {
 public:
  enum class Open { Existing, OrCreate, ToRead };
  /// `holder` is the number that others see as the holder of this file's locks, below kMostHolders.
  SharedFile(const QString& path, int holder, Open how = Open::Existing);
  ~SharedFile();
  SharedFile(const SharedFile&) = delete;
  SharedFile& operator=(const SharedFile&) = delete;

  static constexpr int kMostHolders = 2000;

  const QString& Path() const { return path_; }
  /// False when the user may only read it.
  bool CanWrite() const { return canWrite_; }
  /// Lets those use it who may use its folder.
  void Share() const;
  /// Answers how many bytes there were.
  qint64 Read(qint64 from, char* bytes, qint64 size) const;
  /// Writes all of it or fails, for example on a full disk.
  void Write(qint64 from, const char* bytes, qint64 size);
  void Resize(qint64 size);
  /// Waits until what was written is on the disk.
  void Flush();

  // A workstation keeps what it has read from a server, and what is written there. On a local disk these do nothing.
  bool IsOnServer() const { return isOnServer_; }
  /// Milliseconds for which what a server has said will do, wherever nothing is changed.
  static constexpr int kServerMoment = 250;
  /// What is read next, sizes too, is what others have sent by now. So it is after opening, and when WasReplaced() says
  /// no. False when the server has given this file's locks to others while the workstation was away: it can only be
  /// opened anew.
  bool ReadAnew() const;
  /// Shows others what was written, or fails when the server can't take it.
  void Send();

  struct Stamp {
    qint64 size = 0;
    qint64 changed = 0;  // in nanoseconds
    bool operator==(const Stamp&) const = default;
  };
  /// To compare: a file that can't be reached has size 0. Whoever needs the size asks for it alone.
  Stamp TheStamp() const;
  qint64 Size() const;
  /// Whether its name now leads to another file, or to none; also after its drive was connected anew.
  bool WasReplaced() const;
  /// The same for whoever has waited for a lock: the one who had it may have replaced the file.
  bool WasReplacedBeforeLock() const;

  // Locks have numbers of their own, apart from the bytes. They end with this object or its process.
  // A lock that some share is had by nobody else only as Alone.
  enum class Kind { Shared, Exclusive, Alone };
  /// Waits up to `patience` milliseconds. Where that fails, the same lock of another kind may be gone.
  bool Lock(qint64 lock, Kind kind, int patience = 0);
  void Unlock(qint64 lock);
  /// Who keeps this object from having the lock exclusively; nothing when nobody does. Not to be asked about a lock
  /// that this object has.
  std::optional<int> HolderOf(qint64 lock) const;

 private:
  [[noreturn]] void Fail(const QString& what) const;
  ssize_t ReadElsewhere(qint64 from, char* bytes, qint64 size) const;
  int OpenForLocks() const;
  bool IsConnected() const;
  void CheckConnected() const;

  QString path_;
  int file_ = -1, locks_ = -1;
  int holder_ = 0;
  bool canWrite_ = true;
  bool isOnServer_ = false, isOnWindows_ = false;
  quint64 connection_ = 0;
};
