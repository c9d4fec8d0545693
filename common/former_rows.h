#pragma once

#include "platform/tables/row.h"

/// A section of the menu that ends with 2004. No later year has a window for its rows, though they would count.
struct EndedSection {
  QString name;
  QString advice;         // what holds from 2005
  QStringList amounts{};  // what counts of a row that a later year has all the same
};
/// By table.
const std::map<QString, EndedSection>& EndedSections();
/// Whether the table's section has ended before the tax year that starts in this calendar year.
bool HasSectionEnded(const QString& table, int yr1);

/// Mends what the former program left in a row, so that it counts as the windows show it. Answers the line that tells
/// the user what his client has lost by that, or nothing.
QString MendFormerRow(const QString& table, Row& row);
