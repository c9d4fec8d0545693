/*
 * Reads the whole file as UTF-8 and cuts it at line feeds, then at tabs; empty lines are dropped,
 * empty cells kept.
 */
#include "common/tsv.h"

std::vector<QStringList> ReadTsv(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) {
    throw std::runtime_error(u"%1 can't be read: %2."_s.arg(path, file.errorString()).toStdString());
  }
  std::vector<QStringList> lines;
  for (const QString& line : QString::fromUtf8(file.readAll()).split(u'\n')) {
    if (!line.isEmpty() && !line.startsWith(u'#')) lines.push_back(line.split(u'\t'));
  }
  return lines;
}
