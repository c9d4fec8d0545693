#pragma once

enum TFileCompressionLevel { fcNone, fcFastest, fcDefault, fcMaximum };

/// What the registry of an archive says of one entry.
struct TZLBEntry {
  QString Name{};
  QString Path{};  // the folder part without its drive, where the archive saves paths
  qint32 OriginalSize = 0;
  qint32 StoredSize = 0;
  qint32 DataOffset = 0;
  quint32 CRC = 0;      // of the original bytes
  bool Stored = false;  // as they are, not deflated
  TFileCompressionLevel Level = fcNone;
};

/// A .PTB file: the bytes of its entries, a registry with 532 bytes for each, and a trailer of 36 that says where the
/// registry begins. Whatever fails is an error; the file is then as it was.
class TZLBArchive {
 public:
  /// False for an empty name. No archive is open after an error.
  bool OpenArchive(const QString& fileName);
  /// The file comes into being with its first entry. One that exists is refused.
  void CreateArchive(const QString& fileName);
  void CloseArchive();

  int EntryCount() const;
  const TZLBEntry& GetEntry(int index) const;
  /// In any letter case; -1 when there is none.
  int IndexOfEntry(const QString& entryName) const;

  /// Adds an entry and saves the whole file anew.
  void AddStream(const QString& entryName, const QByteArray& source);
  QByteArray ExtractToStream(int index) const;
  QByteArray ExtractByName(const QString& entryName) const;

  TFileCompressionLevel CompressionLevel = fcDefault;
  bool CheckCRC = false;  // of each entry that is extracted; that of the whole file is always checked
  bool SavePaths = false;
  /// A step and how far it is. The last report of a job has the archive's name and 0.
  std::function<void(const QString& text, int percent)> OnProgress;

 private:
  using Done = std::function<void(qint64 bytes)>;
  Done Step(const QString& text, qint64 total) const;
  void Finished() const;
  void RequireOpen() const;
  TZLBEntry Named(const QString& entryName) const;
  void ReadRegistry(const QByteArray& file);
  QByteArray WholeFile(const QByteArray& data, const std::vector<TZLBEntry>& entries) const;

  QString fileName_;
  QByteArray data_;  // of all entries: the file up to its registry
  std::vector<TZLBEntry> entries_;
};
