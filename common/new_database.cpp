/*
 * Creates a practice's tables, fills them and sets its name and agent number. The order of
 * creation matters: tables, then parameters, then the reference copy, then codes, so the copy has
 * the parameters but not the codes. Both the check and the saving of a name go through the same
 * length test.
 */
#include "common/new_database.h"

#include "common/data_rows.h"
#include "common/schema.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"
#include "platform/tables/view.h"

namespace {
const QStringList kTableFiles = {u"*.dbf"_s, u"*.dbt"_s};

[[noreturn]] void Fail(const QString& path, const QString& text) {
  throw std::runtime_error((QDir::toNativeSeparators(path) + u' ' + text).toStdString());
}

void CopyFile(const QString& from, const QString& to) {
  QFile copy(to);
  // The old target goes first, since NewOnly refuses a file that exists.
  copy.remove();
  if (const auto failure = WriteWhole(copy, BytesOfFile(from), QFile::NewOnly))
    Fail(to, u"can't be written: "_s + *failure);
  ShareLikeItsFolder(copy.handle(), to);
}

void SetNames(Row& practice, const std::optional<QString>& name, const std::optional<QString>& tain) {
  for (const auto& [column, text] : {std::pair("PRACTICE", name), std::pair("TAIN", tain)}) {
    if (!text) continue;
    practice.Set(column, text->trimmed());
    // This relies on the row cutting a text to its column's width: of 9 letters in a column of 8,
    // only 8 come back. Blanks around the text don't count.
    if (practice.Text(column).size() == text->trimmed().size()) continue;
    const int room = (*practice.TheColumns())[practice.TheColumns()->At(column)].width;
    throw std::runtime_error(
        u"\"%1\" is too long: the practice's table has room for %2 letters."_s.arg(*text).arg(room).toStdString());
  }
}
}  // namespace

void CreateDatabase(const QString& folder) {
  const QDir place(folder);
  // This must come before the clean-up is armed, which would otherwise delete the tables of an
  // existing practice.
  if (HoldsDatabase(folder)) Fail(folder, u"holds a database already."_s);
  if (!place.exists() && MakeSharedFolder(folder)) KeepOthersOut(folder);
  if (!MakeSharedFolder(place.filePath(kReferenceFolder))) Fail(folder, u"can't be made."_s);
  // A failure halfway removes the table files and the reference folder; table files left behind
  // would make the next attempt end with "holds a database already".
  auto cleanUp = qScopeGuard([&] {
    for (const QFileInfo& file : place.entryInfoList(kTableFiles, QDir::Files)) QFile::remove(file.filePath());
    QDir(place.filePath(kReferenceFolder)).removeRecursively();
  });

  const auto database = Database::At(folder);
  for (const QString& table : Schema::Tables()) database->Create(table, Schema::ColumnsOf(table)->All());
  database->Together([&] { AppendRowsOf(u":/parameters"_s, *database); });
  for (const QFileInfo& file : place.entryInfoList(kTableFiles, QDir::Files)) {
    CopyFile(file.filePath(), place.filePath(QString(kReferenceFolder) + u'/' + file.fileName()));
  }
  database->Together([&] { AppendRowsOf(u":/codes"_s, *database); });
  // Both lists start from the same resource, and one that is there already stays.
  for (const QString& list : {u"CompList.txt"_s, u"CmpLst05.txt"_s}) {
    if (!place.exists(list)) CopyFile(u":/codes/CompList.txt"_s, place.filePath(list));
  }
  cleanUp.dismiss();
}

bool HoldsDatabase(const QString& folder) { return !QDir(folder).entryList({u"*.dbf"_s}, QDir::Files).isEmpty(); }

void CheckPracticeName(const std::optional<QString>& name, const std::optional<QString>& tain) {
  // This row exists only in memory, so a text that is too long is found before any table is made.
  Row practice = Schema::RowOf(u"PRACTICE"_s);
  SetNames(practice, name, tain);
}

void NamePractice(const QString& folder, const std::optional<QString>& name, const std::optional<QString>& tain) {
  View practice(Database::At(folder), u"PRACTICE"_s);
  practice.Open();
  practice.Edit();
  // A text that is too long throws here, before Post is reached.
  SetNames(practice.Buffer(), name, tain);
  practice.Post();
}
