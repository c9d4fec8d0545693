#pragma once

/// The lines of a tab-separated text file, split into their cells; lines that begin with # are comments.
/// A file that can't be read is an error that names it.
std::vector<QStringList> ReadTsv(const QString& path);
