#pragma once

/// The one way to save a file: the bytes go into a new file beside it, which takes the old one's place once they are on
/// the disk. When anything fails, a full disk too, the old file stays as it was, and the error names the file and why.
/// A file that replaces another keeps that one's permissions; in the practice's folder it is everybody's, as the folder
/// is. `path` is a real path (`Paths::Resolve`).
void SaveFile(const QString& path, const QByteArray& bytes);
/// The whole file. An error names one that can't be read, and why.
QByteArray BytesOfFile(const QString& path);
/// Protects the file at a real path from changes. False when that fails.
bool SetReadOnly(const QString& path);
