#pragma once

/// An INI file. Comments, other lines, their order and keys with blanks are kept; sections and keys are found in any
/// letter case. A file that is missing reads as empty. One that can't be read is an error, or defaults would
/// count in place of its passwords. The system's own keys are listed in common/settings.h.
class IniFile {
 public:
  /// One that the program brings along is named like ":/installation/PT.INI", and can only be read.
  explicit IniFile(const QString& name);
  QString Read(const QString& section, const QString& key, const QString& otherwise = {}) const;
  /// Writers take turns, so that none undoes what another wrote.
  /// False when the file could not be written; the old one then still stands whole.
  bool Write(const QString& section, const QString& key, const QString& value);
  QStringList Keys(const QString& section) const;

 private:
  QString path_;
};
