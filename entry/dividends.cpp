/*
 * Supplies company names from a text file, and share types and dividends from DVNAMES. Both
 * lookups there go through Dividends, which adds the session's tax year to the conditions.
 */
#include "entry/dividends.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/files/paths.h"
#include "platform/files/windows1252.h"
#include "platform/forms/messages.h"

Items CompanyNames() {
  // 2005 has a list of its own; the other years share one.
  const QString name = session.CurrentTaxYear == "2005" ? "CmpLst05.txt" : "CompList.txt";
  QFile file(Paths::Resolve(name));
  if (!file.open(QIODevice::ReadOnly | QIODevice::Text)) {
    ShowError(QString("The list of companies %1 can't be read: %2").arg(name, file.errorString()));
    return {};
  }
  // Text mode has already turned line ends into '\n', so no carriage return is left on a name.
  const QStringList names = FromWindows1252(file.readAll()).split('\n', Qt::SkipEmptyParts);
  return {names.begin(), names.end()};
}

static std::vector<Row> Dividends(std::vector<std::pair<QString, Value>> values) {
  values.push_back({"YEAR", session.CurrentTaxYear});
  std::vector<Row> found;
  for (const auto query = OpenTableRows("DVNAMES", values, session.DBConnectStr); !query->Eof(); query->Next())
    found.push_back(query->Current());
  return found;
}

Items ShareTypes(const QString& company) {
  QStringList types;
  for (const Row& dividend : Dividends({{"COMPNAME", company}})) types << dividend.Text("SECDESC");
  // A type occurs once for each dividend paid on it, but is offered once.
  types.removeDuplicates();
  return {types.begin(), types.end()};
}

std::vector<Row> DividendsOn(const QString& company, const QString& shareType) {
  if (company.isEmpty() || shareType.isEmpty()) return {};
  return Dividends({{"COMPNAME", company}, {"SECDESC", shareType}});
}
