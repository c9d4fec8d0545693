#pragma once

#include "windows/maintenance.h"

/// A table of the practice whose rows are known by one column, and all that its window needs to know. No two rows have
/// the same key in whatever letter case, and a key stays what it is; so a table without further fields has no Edit.
struct CodeTable {
  const char* className;
  EntrySpec window;
  SearchSpec search;
  QString key;
  QString keyWord;         // "Cannot enter blank initials"
  QString word;            // "Partner already exists"
  QString clientColumn{};  // of GENINFO, where clients name a row: they move to another one when it is deleted
  bool checksKeyAtOnce{};  // when the next field is entered, not only on OK
  std::vector<std::pair<QString, Value>> defaults{};
};

/// Registers the window of a code table:  static const CodeTableClass kBanks({...});
class CodeTableClass {
 public:
  explicit CodeTableClass(CodeTable table);

 private:
  CodeTable table_;
};

/// What a list offers of a code table, in the order of the codes: each is shown with its name.
Items CodeItems(Database& database, const QString& table, const QString& code, const QString& name);
