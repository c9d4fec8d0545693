#pragma once

/// One record of merge data. Fields are found in any letter case; of a name that stands twice, the first counts.
struct MergeRecord {
  QStringList fields;
  QStringList values;

  /// Nothing when no field has the name.
  std::optional<QString> Find(const QString& field) const;
};

/// A document for every word processor: RTF, also under a .doc name.
class WordDocument {
 public:
  WordDocument() = default;
  explicit WordDocument(const QByteArray& rtf) : rtf_(rtf) {}
  /// An error that says what to do when the file is missing, can't be read or is in another format.
  static WordDocument Open(const QString& path);

  /// The fields that the document asks for, each once, as it spells them.
  QStringList MergeFields() const;
  /// The document with the record's values in place of its merge fields, in their fonts. Fields that the record lacks
  /// stay, so that a misspelt one is seen.
  WordDocument Merge(const MergeRecord& record) const;

  /// Replaces an older file. An error when it can't be written.
  void Save(const QString& path) const;
  const QByteArray& Rtf() const { return rtf_; }

 private:
  QByteArray rtf_;
};

/// Puts documents into a master, before the master's own text, each on a new page. Each keeps its paper, margins, fonts
/// and colours; the master's headers and footers stand on all pages that have none of their own. Without a master, the
/// documents are letters made from one template: they share the settings of the first, such as default tabs.
WordDocument JoinDocuments(const std::vector<WordDocument>& documents, const WordDocument& master = {});
