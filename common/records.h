#pragma once

#include "common/client_year.h"
#include "common/record_structs.h"

/// Eleven tax years: entry 6 is the selected year, entry 5 the year before it, entry 7 the year after.
class TTaxYearTable {
 public:
  static constexpr int kSelected = 6;
  static constexpr int kEntries = 11;

  TTaxYearRec& operator[](int entry) { return years_.at(entry - 1); }
  const TTaxYearRec& operator[](int entry) const { return years_.at(entry - 1); }
  const TTaxYearRec& Selected() const { return (*this)[kSelected]; }

 private:
  std::array<TTaxYearRec, kEntries> years_;
};

/// A record with the values of a row; what the row lacks or holds empty is "", 0, false or no date.
template <class Record>
Record RecordOf(const Row& row);

// A record of one row of its table. Without such a row every value is empty, so that nothing of another client or year
// stays behind; the year's records and TMenuRec then still name the year (and client) that was asked for.
TLiaParaRec LoadLiaParaRec(const QString& taxYear, const QString& database);
TAllSchedRec LoadAllSchedRec(const QString& taxYear, const QString& database);
TBikParaRec LoadBikParaRec(const QString& taxYear, const QString& database);
TMenuRec LoadMenuRec(const ClientYear& client);
/// An empty REF_NO says that the client has no row for the year.
TMarStatRec LoadMarStatRec(const ClientYear& client);
/// The client's answers to the questions that only the ROS return asks; an empty REF_NO says that there are none.
TROSDATA LoadRosDataRec(const ClientYear& client);
/// A user with the rights; an empty USERID says that there is no such user.
TAccessRec LoadAccessRec(const QString& userId, const QString& database);

/// Gives a client who has no MAR_STAT row for the year one that says "Single". Writes nothing in a read-only session.
void EnsureMarStatRow(const ClientYear& client);

template <class Record>
Record RecordOf(const Row& row) {
  Record record;
  Record::VisitFields(record, [&](const char* column, auto& field) {
    using Field = std::remove_reference_t<decltype(field)>;
    const Value value = row.Get(column);
    if constexpr (std::is_same_v<Field, QString>)
      field = value.Text();
    else if constexpr (std::is_same_v<Field, QDate>)
      field = value.Date();
    else if constexpr (std::is_same_v<Field, bool>)
      field = value.Logical();
    else if constexpr (std::is_same_v<Field, int>)
      field = value.Integer();
    else
      field = value.Number();
  });
  return record;
}
