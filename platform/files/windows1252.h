#pragma once

// Text as tables, letters and merge data hold it. Bytes without a character of their own survive a round trip.
QString FromWindows1252(QByteArrayView bytes);
/// A letter that Windows-1252 lacks becomes its plain form or '?'.
QByteArray ToWindows1252(QStringView text);
/// Into a place that has room for a byte for each character.
void ToWindows1252(QStringView text, char* bytes);
