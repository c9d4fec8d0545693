#pragma once

/// The names, without folder, of a folder's entries with this extension in any letter case.
QStringList ListFilesByExtension(const QString& folder, const QString& extension);
