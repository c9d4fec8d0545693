#pragma once

/// What a log says when others have the folder open too: first "Fatal Error: ...;", then everybody's name. No lines
/// when this program is alone.
QStringList LinesOnOtherUsers(const QString& folder);
