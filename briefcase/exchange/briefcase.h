#pragma once

#include <pugixml.hpp>

#include "platform/tables/database.h"

/// The tax that a practice's programs serve. The documents of one edition are no briefcases to the other.
struct Edition {
  const char* BriefcaseRootName = "";
  const char* BriefcaseComment = "";
};
inline constexpr Edition kPersonalTax{"PTBriefCase", "Nimbra PT Briefcase File"};
inline constexpr Edition kCorporationTax{"CTBriefCase", "Nimbra CT Briefcase File"};
/// By the main program that lies in the program's folder.
Edition InstalledEdition();

/// One client's rows. Below the root an element for each table, named as its file; in that a `Records` for each row,
/// with an element for each column.
struct Briefcase {
  QString refNo;
  QStringList years;  // none: all of them
  pugi::xml_document document;

  /// The tax years in which it has rows: not every one of `years` needs to be among them. Those of ROSDATA and CARRY
  /// don't count, since they may outlive their year.
  QSet<QString> YearsHeld() const;
  /// Of the client; "" when name and address stayed behind.
  QString Name() const;
};

/// The tables that travel with a client, sorted: all of his and CARRY, but for the practice's own notes and copies of
/// tables.
QStringList BriefcaseTables(const Database& database);
/// Those of them that have a column YEAR: what deleting a year takes away.
QStringList BriefcaseTablesWithYears(const Database& database);

/// The client as he is at one moment. Tables without a year come along whatever the years. A table that can't be read
/// whole is an error that names it.
Briefcase Pack(Database& database, const QString& refNo, const QStringList& years = {},
               const Edition& edition = kPersonalTax);

/// The client, or these years of his, become what the briefcase holds: whole or not at all. A briefcase of some years
/// fills a table without a year only where he has no rows. Refuses a client who is open. Answers a line for each value
/// that its column couldn't take, and that was left empty or cut, and for each section that no longer counts.
QStringList Unpack(Database& database, const Briefcase& briefcase);
/// The same with several briefcases of one client, as if they were one: each year comes from the latest that holds it,
/// and what has no year from the last.
QStringList Unpack(Database& database, std::span<const Briefcase> oldestFirst);

/// Every practice makes references of its own, often of a surname and a number. A sentence with both names when the one
/// on file belongs to another than this; else "".
QString NameBoth(Database& database, const QString& refNo, const QString& name);
/// What to ask then.
inline constexpr char kReplaceSomebodyElse[] = "Are you sure you wish to replace one by the other ?";

/// Within a change, so that nobody can open the client before it is over.
void RefuseOpenClient(Database& database, const QString& refNo);
/// Deletes from one table the rows of a client, or of everybody, in these years or in all.
void DeleteRowsOf(Database& database, const QString& table, const std::optional<QString>& refNo,
                  const QStringList& years);
