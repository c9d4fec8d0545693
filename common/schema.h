#pragma once

#include "platform/tables/database.h"

/// What the tables of a client database look like: the one description that creating, checking and restructuring read.
/// Table names may be given in any letter case; an unknown one is an error that names it.
namespace Schema {
/// All tables of the system. Those of the accounts package are read from its folder and aren't among them.
const QStringList& Tables();

ColumnList ColumnsOf(const QString& table);
/// An empty row of the table, for rules that need no files.
Row RowOf(const QString& table);

/// The columns of MENU that say whether a client has data in the table: its section's, and its group's if it has one.
QStringList MenuColumnsOf(const QString& table);

/// A table's index tags. YEARnn stands for one tag for each tax year.
QStringList TagsOf(const QString& table);
/// The index tag of that name, such as YEAR04. Every program that links this library gives it to the table layer.
std::optional<IndexTag> TagOf(const QString& table, const QString& tag);
}  // namespace Schema
