/*
 * Formats dates, tests them and counts between them. The day 30/12/1899 stands for no date:
 * FormatLongDate and MonthsBetween put it in for a missing one, and IsDateSet takes it as not set.
 */
#include "common/dates.h"

#include "common/numbers.h"

namespace {

const QDate kDateZero(1899, 12, 30);

}  // namespace

QString FormatLongDate(QDate date) { return QLocale::c().toString(date.isValid() ? date : kDateZero, "dd MMMM yyyy"); }

QString DateTimeToDotted(const QDateTime& time) {
  return time.toString(time.time() == QTime(0, 0) ? "dd.MM.yyyy" : "dd.MM.yyyy HH:mm:ss");
}

bool IsDateText(const QString& text) { return text.size() > 9 && TextToDate(text).isValid(); }

bool IsValidDateText(const QString& text) { return IsDateText(text) && IsDateSet(TextToDate(text)); }

bool IsDateSet(QDate date) { return date.isValid() && date != kDateZero; }

int MonthsBetween(QDate one, QDate other) {
  const auto days = [](QDate date) { return (date.isValid() ? date : kDateZero).toJulianDay(); };
  // 45 days are 1.48 months and give 1; 46 days are 1.51 and give 2.
  return int(RoundHalfUp(std::abs(double(days(other) - days(one))) / 30.4));
}

int CalcAgeInYears(QDate dateOfBirth, QDate at) {
  if (!dateOfBirth.isValid() || dateOfBirth.year() < 1900 || !at.isValid()) return 0;
  // Counts as 1 in the subtraction: born on 15/06/1950, a client is 2000 - 1950 - 1 = 49 on
  // 14/06/2000 and 50 a day later.
  const bool birthdayToCome = std::pair(at.month(), at.day()) < std::pair(dateOfBirth.month(), dateOfBirth.day());
  return at.year() - dateOfBirth.year() - birthdayToCome;
}
