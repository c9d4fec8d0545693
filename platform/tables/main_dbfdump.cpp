// Prints a table's columns and rows as text: dbfdump FOLDER/TABLE [FILTER]
// A row is its record number and the columns that are not empty.
#include <iostream>

#include "platform/tables/database.h"
#include "platform/tables/view.h"

namespace {
void Print(const QString& text) { std::cout << text.toStdString() << '\n'; }

void Dump(const QString& path, const QString& filter) {
  const QFileInfo file(path);
  const auto database = Database::At(file.path());
  const QString table = file.fileName();
  const ColumnList columns = database->ColumnsOf(table);
  for (const Column& column : columns->All()) {
    Print(u"%1 %2 %3.%4"_s.arg(column.name, -10).arg(QChar(column.type)).arg(column.width).arg(column.decimals));
  }

  View view(database, table);
  view.Open();
  view.SetFilter(filter);
  view.SetFiltered(true);
  for (view.First(); !view.Eof(); view.Next()) {
    QString line = QString::number(view.Record());
    for (int place = 0; place < columns->Count(); ++place) {
      const Value value = view.Current().Get(place);
      if (!value.IsEmpty()) line += u" %1='%2'"_s.arg((*columns)[place].name, value.Text());
    }
    Print(line);
  }
  Print(u"%1 rows"_s.arg(view.RowCount()));
}
}  // namespace

int main(int argc, char** argv) {
  const QCoreApplication application(argc, argv);  // which knows the program's folder
  try {
    if (argc < 2 || argc > 3) throw std::runtime_error("Usage: dbfdump FOLDER/TABLE [FILTER]");
    Dump(QFile::decodeName(argv[1]), argc == 3 ? QString::fromLocal8Bit(argv[2]) : QString());
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
