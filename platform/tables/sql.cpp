#include "platform/tables/sql.h"

#include "platform/tables/database.h"
#include "platform/tables/sql_tables.h"

namespace {
/// The rows that a query gave; they live in memory and know nothing of their tables any more.
class AnswerRows : public RowSet {
 public:
  explicit AnswerRows(SqlTables::Answer answer) : answer_(std::move(answer)) {}
  ColumnList TheColumns() const override { return answer_.columns; }

 protected:
  std::vector<int> AllRows() const override {
    std::vector<int> rows(answer_.rows.size());
    std::iota(rows.begin(), rows.end(), 1);
    return rows;
  }
  Row ReadRow(int row) const override { return answer_.rows[row - 1]; }

 private:
  SqlTables::Answer answer_;
};
}  // namespace

std::unique_ptr<RowSet> Select(Database& database, const QString& sql, const std::vector<Value>& values) {
  return std::make_unique<AnswerRows>(database.Sql().Run(sql, values));
}

std::unique_ptr<RowSet> RowsInMemory(ColumnList columns, std::vector<Row> rows) {
  return std::make_unique<AnswerRows>(SqlTables::Answer{std::move(columns), std::move(rows)});
}

Value SelectValue(Database& database, const QString& sql, const std::vector<Value>& values) {
  const auto answer = database.Sql().Run(sql, values);
  return answer.rows.empty() ? Value() : answer.rows[0].Get(0);
}

int Execute(Database& database, const QString& sql, const std::vector<Value>& values) {
  int changed = 0;
  // Under one lock from the first row that is read to the last that is written, so that no other change gets lost.
  database.Together([&] { changed = database.Sql().Run(sql, values).changedRows; });
  return changed;
}
