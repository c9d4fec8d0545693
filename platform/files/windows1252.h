#pragma once

// Text as tables, letters and merge data hold it. Bytes without a character of their own survive a round trip.
QString FromWindows1252(QByteArrayView bytes);
/// A letter that Windows-1252 lacks becomes its plain form or '?'.
QByteArray ToWindows1252(QStringView text);
