/*
 * Fills the global session and keeps its copies of table rows current. Selecting a client and year
 * loads the year first, then the client's status, then clears the business. After a save, the
 * listener registered here reloads just the copies whose tables were written, in the same order,
 * because the ages depend on the year's figures. Businesses are followed by record number first
 * and by name second.
 */
#include "common/session.h"

#include "common/dates.h"
#include "common/family.h"
#include "common/orvo_query.h"
#include "common/tax_years.h"
#include "platform/files/paths.h"
#include "platform/tables/saves.h"

// Must stay above kListens: globals of one source file are initialised in order, so the listener
// can't meet an unconstructed session.
Session session;

namespace {

// The year table comes first, as the start, the end and the currency are taken from its selected
// entry.
void LoadYear(Session& of) {
  Init_TaxYears(of.DBConnectStr, of.CurrentTaxYear, of.TaxYearTable);
  const TTaxYearRec& year = of.TaxYearTable.Selected();
  of.CurrentYR1 = year.YR1;
  of.TaxYearStartText = DateToText(year.START_DATE);
  of.TaxYearEndText = DateToText(year.END_DATE);
  of.CurrentCurrency = CurrencyOfYear(year.YR1);
  of.CurrencyRate = CurrencyRateOfYear(year.YR1);
  of.CurrentLiaPara = LoadLiaParaRec(of.CurrentTaxYear, of.DBConnectStr);
  of.CurrentAllSched = LoadAllSchedRec(of.CurrentTaxYear, of.DBConnectStr);
  of.CurrentBikPara = LoadBikParaRec(of.CurrentTaxYear, of.DBConnectStr);
}

std::unique_ptr<View> OpenTrades(const Session& of) {
  auto trades = std::make_unique<View>(DatabaseAt(of.DBConnectStr), "TRADE");
  trades->Restrict({{"REF_NO", of.CurrentRefNo}, {"YEAR", of.CurrentTaxYear}});
  trades->Open();
  return trades;
}

// An empty row with record 0 clears the selection.
void TakeBusiness(Session& of, const Row& trade, int record) {
  of.CurrentBusinessName = trade.Text("COMP_NAM");
  of.CurrentBusinessRef = trade.Text("COMP_REF");
  of.BusinessYearEnd = trade.Date("YEAR_END");
  of.BusinessRecord = record;
}

/// The selected business stays, also under a new name. When it is gone, or none was selected, it is the first.
void FollowTrades() {
  const auto trades = OpenTrades(session);
  if (trades->GoToRecord(session.BusinessRecord))
    TakeBusiness(session, trades->Current(), trades->Record());
  else
    session.SelectBusinessOrFirst(session.CurrentBusinessName);
}

/// The one place that keeps the session's copies of rows fresh, so that no window has to remember.
void TakeOverSavedRows(const QString& folder, const QStringList& tables) try {
  // True when one of these tables was written in the session's own folder. Both sides must be
  // canonical paths, or the same folder spelt differently would be missed.
  const auto wrote = [&](std::initializer_list<const char*> any) {
    return std::ranges::any_of(any, [&](const char* table) { return tables.contains(table); }) &&
           QFileInfo(Paths::Resolve(session.DBConnectStr)).canonicalFilePath() == folder;
  };
  // Stands before the check below because the practice's name is needed without a client too.
  if (wrote({"PRACTICE"})) session.ReloadPractice();
  if (session.CurrentRefNo.isEmpty() || session.CurrentTaxYear.isEmpty()) return;
  if (wrote({"TAXYEARS", "LIA_PARA", "ALLSCHED", "BIK_PARA"})) LoadYear(session);
  // ALLSCHED is in both lists: its AGE_TEST decides the ages, so they are worked out again after
  // LoadYear has fetched it.
  if (wrote({"MAR_STAT", "ALLSCHED"})) session.ReloadMarStat();
  if (wrote({"TRADE"})) FollowTrades();
} catch (const std::exception& error) {
  qWarning("The session keeps its old values: %s", error.what());  // the rows are saved all the same
}

[[maybe_unused]] const bool kListens = (SetSaveListener(TakeOverSavedRows), true);

}  // namespace

bool IsSecurityOn() { return Paths::HasMarker("Talvex.DLL") || Paths::HasMarker("Brenlow.DLL"); }

// Works on a copy, so an exception on the way leaves the session with its former client and year
// complete. The MAR_STAT row is ensured before it is read, and LoadYear goes before both because
// ReloadMarStat needs AGE_TEST.
void Session::SelectClientYear(const QString& refNo, const QString& taxYear) {
  Session next = *this;  // taken over only once everything could be read
  next.CurrentRefNo = refNo;
  next.CurrentTaxYear = taxYear;
  LoadYear(next);
  EnsureMarStatRow(next.TheClientYear());
  next.ReloadMarStat();
  next.SelectBusiness({});
  *this = std::move(next);
}

void Session::ReloadMarStat() {
  CurrentMarStat = LoadMarStatRec(TheClientYear());
  MaritalStatus = GetMaritalStatus(CurrentMarStat);
  ClientAge = CalcAgeInYears(CurrentMarStat.CL_DOB, CurrentAllSched.AGE_TEST);
  SpouseAge = CalcAgeInYears(CurrentMarStat.SP_DOB, CurrentAllSched.AGE_TEST);
}

void Session::ReloadPractice() {
  const OrvoQueryPtr practice = OpenWholeTable("PRACTICE", DBConnectStr);
  PracticeName = practice->FieldByName("PRACTICE").Text();
  PracticeTAIN = practice->FieldByName("TAIN").Text();
}

// Clears first, so a name without a TRADE row stays selected with no reference, no year end and
// record 0.
void Session::SelectBusiness(const QString& name) {
  TakeBusiness(*this, {}, 0);
  CurrentBusinessName = name;
  if (name.isEmpty()) return;
  const auto trades = OpenTrades(*this);
  if (trades->Locate({{"COMP_NAM", name}})) TakeBusiness(*this, trades->Current(), trades->Record());
}

// The result of Locate isn't tested: without a match, the row on which the newly opened view
// stands is taken. This relies on a failed Locate leaving the cursor there.
void Session::SelectBusinessOrFirst(const QString& name) {
  const auto trades = OpenTrades(*this);
  trades->Locate({{"COMP_NAM", name}});
  TakeBusiness(*this, trades->Current(), trades->Record());
}
