#pragma once

#include "platform/tables/database.h"

/// The names of a folder's files that match a mask such as "*.f11", in any letter case.
QStringList ListFilesByMask(const QString& folder, const QString& mask);

/// In the order of their records.
void EachRow(Database& database, const QString& table, const std::function<void(const Row&)>& look);
/// Hands out every row, and saves those that come back different: all of them or none. Answers how many they were.
int ChangeRows(Database& database, const QString& table, const std::function<void(Row&)>& change);
/// The rows of a tax year, all of them or none. Answers how many they were.
int DeleteYear(Database& database, const QString& table, const QString& yearCode);
int CountRows(Database& database, const QString& table);

/// "C30", "N12.2", "D".
QString TypeText(const Column& column);
