#pragma once

#include "platform/tables/shared_file.h"

/// The one way to save a file: the bytes go into a new file beside it, which takes the old one's place once they are on
/// the disk. When anything fails, a full disk too, the old file stays as it was, and the error names the file and why.
/// A file that replaces another keeps that one's permissions; in the practice's folder it is everybody's, as the folder
/// is. `path` is a real path (`Paths::Resolve`).
/// A Windows or Samba server lets no file take an open one's place: there the old one is written over.
void SaveFile(const QString& path, const QByteArray& bytes);
/// The same for a file that comes with the program, also where one is protected from changes, whoever did that. The new
/// one is protected like the old.
void RenewFile(const QString& path, const QByteArray& bytes);

/// A file that several workstations change, such as PT.INI, for one of them alone. It is written over and stays the
/// same file: a workstation doesn't notice when somebody who works on the server itself replaces one that it has open.
/// The new bytes lie beside it until that is done, and whoever opens it next ends what a killed program has begun.
class FileAlone {
 public:
  static constexpr int kMostPatience = 10'000;
  /// `OrCreate` is for changing settings, and also waits for a program on this disk that was started before an update.
  /// `patienceHere` is for a file on a local disk, in milliseconds: whoever only reads needn't wait for one that hangs.
  explicit FileAlone(const QString& path, SharedFile::Open how = SharedFile::Open::Existing,
                     int patienceHere = kMostPatience);
  QByteArray Bytes() const;
  /// As SaveFile.
  void Save(const QByteArray& bytes);

 private:
  bool IsBesideTheLatest() const;
  void PutBeside(const QByteArray& bytes);
  void RemoveBeside();
  void Write(const QByteArray& bytes);

  QString beside_, unfinished_;
  std::unique_ptr<SharedFile> file_;
  bool isAlone_ = false;
};

/// Ends what a killed program has begun to write over, for whoever reads the file in parts.
void EndSaving(const QString& path);
/// The whole file. An error names one that can't be read, and why.
QByteArray BytesOfFile(const QString& path);
/// Protects the file at a real path from changes. False when that fails.
bool SetReadOnly(const QString& path);
