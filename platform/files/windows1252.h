#pragma once

// Text as tables, letters and merge data hold it. Bytes without a character of their own survive a round trip.
QString FromWindows1252(QByteArrayView bytes);
/// A letter that Windows-1252 lacks becomes its plain form or '?'.
QByteArray ToWindows1252(QStringView text);
/// Into a place that has room for a byte for each character.
void ToWindows1252(QStringView text, char* bytes);
/// The text as it comes back from there; an accent that is typed apart joins its letter, or goes.
QString InWindows1252(const QString& text);
/// The letter without its accent or stroke.
QChar PlainLetter(QChar letter);
