#pragma once

#include "platform/tables/row.h"

/// The package's data folder as the settings name it.
QString ReadBrixPath();
void WriteBrixPath(const QString& folder);

/// The package's lists of periods and clients.
struct PackageTables {
  const char* datasets;
  const char* clients;
  bool mayBeEnciphered;
};
/// Which of the two releases' tables a folder has; the older ones when it has none.
PackageTables ChoosePackageTables(const QString& folder);
bool HoldsPackage(const QString& folder);

/// One accounting period of a client of the package. What may be enciphered is read only when it is asked for, so that
/// a missing key doesn't keep the periods from being listed; the error then says which key to set.
class TAPTradeRec {
 public:
  TAPTradeRec(Row dataset, Row client, bool mayBeEnciphered)
      : dataset_(std::move(dataset)), client_(std::move(client)), mayBeEnciphered_(mayBeEnciphered) {}

  QString Code() const { return dataset_.Text("CD"); }
  QDate Start() const { return dataset_.Date("STDATE"); }
  QDate End() const { return dataset_.Date("ENDDATE"); }
  QString Name() const { return ClientText("NAME"); }
  /// The three lines that a trade has room for.
  QStringList Address() const { return {ClientText("ADDR1"), ClientText("ADDR2"), ClientText("ADDR3")}; }
  /// Where the books of the period lie.
  QString Folder() const;

 private:
  QString ClientText(const char* column) const;

  Row dataset_;
  Row client_;
  bool mayBeEnciphered_;
};

/// Every period of every client in the package's data folder, by code and then by the period's end.
std::vector<TAPTradeRec> FetchTrades(const QString& folder);

/// All rows of one of the package's tables. One that is cut off or damaged is an error: it would give wrong figures.
std::vector<Row> ReadPackageTable(const QString& folder, const QString& table);
