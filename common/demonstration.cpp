/*
 * Writes the demonstration practice from the program's built-in resources into a database, inside
 * one Together. Whole tables come from tab-separated files through AppendRowsOf, while clients are
 * written in a shorter notation that Practice turns into rows. RowOf starts each row from the
 * values in new_rows.txt and lays the client's own cells over them. Rows of a year are gathered
 * and passed to AddClientYear; rows without a year are appended directly.
 */
#include "common/demonstration.h"

#include "common/client_year.h"
#include "common/data_rows.h"
#include "common/schema.h"
#include "common/tsv.h"
#include "platform/files/save.h"

// data/demonstration/new_rows.txt tells how the clients' files are written.

namespace {
struct Cell {
  QString column;
  QStringList values;  // one for all years, or one for each
};

/// "TABLE: COLUMN value; COLUMN value | value"
struct Line {
  QString name;
  std::vector<Cell> cells;
};

// Only the first colon separates, so a value may contain others, but a semicolon ends the cell.
// "P_REST: COUNTRY France; EXCHANGE 2 | 3" gives two cells, the second with the values 2 and 3.
Line ReadLine(const QString& text) {
  Line line;
  line.name = text.section(u':', 0, 0).trimmed();
  for (const QString& part : text.section(u':', 1).split(u';', Qt::SkipEmptyParts)) {
    const QString cell = part.simplified();
    line.cells.push_back({cell.section(u' ', 0, 0), cell.section(u' ', 1).split(u" | "_s)});
  }
  return line;
}

/// The lines of a file; an indented one goes on with the line before.
QStringList ReadLines(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) throw std::runtime_error(file.errorString().toStdString());
  QStringList lines;
  for (const QString& line : QString::fromUtf8(file.readAll()).split(u'\n')) {
    // Skipping doesn't end the line before: an indented line after a comment still goes on with
    // the last one kept.
    if (line.isEmpty() || line.startsWith(u'#')) continue;
    if (line.startsWith(u' ')) {
      lines.back() += line;
    } else {
      lines.push_back(line);
    }
  }
  return lines;
}

class Practice {
 public:
  explicit Practice(Database& database) : database_(database) {
    for (const QString& text : ReadLines(u":/demonstration/new_rows.txt"_s)) {
      const Line line = ReadLine(text);
      newRows_[line.name] = line.cells;
    }
  }

  void AddClient(const QString& path) {
    // The file's name is the client's reference.
    const QString refNo = QFileInfo(path).baseName();
    std::map<QString, std::vector<std::pair<QString, Row>>> rows;  // by year
    QStringList years;
    for (const QString& text : ReadLines(path)) {
      const Line line = ReadLine(text);
      // "years 98/99 99/00" has no colon, so the whole text is the name. The lines after it give a
      // row for each of these years, until another such line replaces them.
      if (line.name.startsWith(u"years ")) {
        years = line.name.split(u' ').mid(1);
      } else if (years.isEmpty()) {
        // With no years a cell must have exactly one value, or RowOf throws.
        Row row = RowOf(line, {}, 0);
        row.Set("REF_NO", refNo);
        database_.Append(line.name, row);
      } else {
        for (int year = 0; year < years.size(); ++year) {
          rows[years[year]].push_back({line.name, RowOf(line, years, year)});
        }
      }
    }
    // Waits for the end of the file, because AddClientYear appends a row of MENU at each call and
    // so needs all rows of a year together.
    for (const auto& [year, ofYear] : rows) AddClientYear({refNo, year, database_.Folder()}, ofYear);
  }

 private:
  Row RowOf(const Line& line, const QStringList& years, int year) const {
    Row row = Schema::RowOf(line.name);
    if (const auto start = newRows_.find(line.name); start != newRows_.end()) {
      // Starting values don't differ by year, so only the first is used.
      for (const Cell& cell : start->second) SetFromText(row, cell.column, cell.values[0]);
    }
    for (const Cell& cell : line.cells) {
      if (cell.values.size() != 1 && cell.values.size() != years.size()) {
        throw std::runtime_error(u"%1 %2 needs a value for each year."_s.arg(line.name, cell.column).toStdString());
      }
      QString value = cell.values.size() == 1 ? cell.values[0] : cell.values[year];
      // A single value can still differ by year: "{year}" becomes "98/99" in one row and "99/00"
      // in the next.
      if (!years.isEmpty()) value.replace(u"{year}"_s, years[year]);
      // A lone dash takes a starting value away. An empty text couldn't do that, since SetFromText
      // leaves the column alone then.
      if (value == u"-") {
        row.Clear(cell.column);
      } else {
        SetFromText(row, cell.column, value);
      }
    }
    return row;
  }

  Database& database_;
  std::map<QString, std::vector<Cell>> newRows_;
};

/// Offers the companies whose dividends are on file where the entry windows ask for a company.
void AddCompanies(const QString& folder, const std::vector<QStringList>& companies) {
  for (const QString& list : {u"CompList.txt"_s, u"CmpLst05.txt"_s}) {
    const QString path = QDir(folder).filePath(list);
    QByteArray lines = BytesOfFile(path);
    // The names go behind what the list already holds; the first line, with the headings, is left
    // out.
    for (const QStringList& company : std::span(companies).subspan(1)) lines += company[0].toUtf8() + '\n';
    SaveFile(path, lines);
  }
}
}  // namespace

void AddDemonstrationPractice(const QString& folder) {
  const auto database = Database::At(folder);
  database->Together([&] {
    const QString data = u":/demonstration"_s;
    AppendRowsOf(data, *database);
    Practice practice(*database);
    AddCompanies(folder, ReadTsv(data + u"/DVNAMESCOMP.tsv"_s));
    for (const QFileInfo& file : QDir(data + u"/clients"_s).entryInfoList()) practice.AddClient(file.filePath());
  });
}
