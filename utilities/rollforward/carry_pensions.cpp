/*
 * Works out for each client of the run, and for Self and Spouse apart, how much of the old year's
 * pension premiums got no relief, and enters it in the new year. AddTo looks for a contract in
 * P_RETIR and falls back on AddToPrsa, which changes a row or adds one. Both work on rows already
 * carried, so this has to run after the tables.
 */
#include "utilities/rollforward/carry_pensions.h"

#include "common/client_year.h"
#include "common/numbers.h"
#include "common/schema.h"
#include "facts/reliefs.h"
#include "utilities/rollforward/client_years.h"

namespace {

/// From 2005 on PRSAs stand among the pension contributions, where the person may have nothing yet. A migrant member's
/// have no such relief.
void AddToPrsa(const ClientYear& client, const ClientYear& lastYear, const char* owner, double amount) {
  const bool isAmongOthers = client.Yr1() >= 2005;
  const char* table = isAmongOthers ? "SSUP_ANN" : "PRSA";
  const OrvoQueryPtr prsas = client.OpenLive(table);
  // Rows are tried in order. For Self from 2005 a spouse's row and a migrant member's are passed
  // over; if none fits, the query ends at Eof and a row is added.
  const auto takesIt = [&](const Row& row) {
    return row.Text("SELF") == owner && !(isAmongOthers && IsMigrantMember(row));
  };
  while (!prsas->Eof() && !takesIt(prsas->Current())) prsas->Next();
  if (!prsas->Eof()) {
    prsas->Edit();
  } else {
    prsas->Insert();
    prsas->Set("SELF", owner);
    // The provider's name is taken from last year's PRSA; without one the column isn't set here.
    const OrvoQueryPtr contracts = lastYear.Open("PRSA");
    if (contracts->Rows().Locate({{"SELF", owner}})) prsas->Set("PROVIDER", contracts->Current().Text("PRSAPROV"));
    // The section may have been empty last year, so its mark in the carried menu can be 0 and has
    // to be set along with the new row.
    const OrvoQueryPtr menu = client.OpenLive("MENU");
    menu->Edit();
    menu->Set(Schema::MenuColumnsOf(table).first(), 1);
    menu->Post();
  }
  for (const char* column : {"PRIOR", "TOTAMT"}) prsas->Set(column, amount);
  prsas->Post();
}

void AddTo(const ClientYear& client, const ClientYear& lastYear, const char* owner, double amount) {
  const OrvoQueryPtr contracts = client.OpenLive("P_RETIR");
  // Up to 2000 one for dependants has a limit of its own.
  const bool isFound =
      contracts->Rows().Locate({{"SELF", owner}, {"DEPEND", false}}) || contracts->Rows().Locate({{"SELF", owner}});
  if (!isFound) return AddToPrsa(client, lastYear, owner, amount);
  contracts->Edit();
  contracts->Set("BAL_RELF", amount);
  contracts->Post();
}

}  // namespace

void CarryUnrelievedPensions(Database& database, const QSet<QString>& clients, Carrying& carrying) {
  const CarryYear& year = carrying.year;
  if (year.IsPreliminary()) return;  // last year's premiums are its estimate
  QSet<QString> payers;
  for (const char* table : {"P_RETIR", "PRSA", "SSUP_ANN"}) payers += ClientsIn(database, table, year.from);
  payers &= clients;
  for (const QString& refNo : std::set(payers.begin(), payers.end())) {
    const TaxSituation& situation = carrying.oldYear.Of(refNo).situation;
    const std::pair<const char*, const TaxPerson*> couple[] = {{"Self", &situation.self},
                                                               {"Spouse", &situation.spouse}};
    for (const auto& [owner, person] : couple) {
      const double unrelieved = UnrelievedPensions(*person, situation.figures);
      // What was paid isn't scaled to the length of a year.
      const double left =
          carrying.euro.IsDue() ? ConvertPuntAmount(year.Yr1(), unrelieved) : RoundHalfUp(unrelieved, 2);
      const ClientYear client{refNo, year.to, database.Folder()};
      // When the limits left nothing over, no contract is touched and no row added.
      if (left > 0) AddTo(client, client.InYear(year.from), owner, left);
    }
  }
}
