/*
 * Has the MAR_STAT row made sure of before opening it, then wraps the caller's change between Edit
 * and Post.
 */
#include "entry/mar_stat.h"

#include "common/orvo_query.h"
#include "common/session.h"

void ChangeMarStat(const std::function<void(Row&)>& change) {
  if (session.DBReadOnly) return;
  EnsureMarStatRow(session.TheClientYear());
  View row(DatabaseAt(session.DBConnectStr), "MAR_STAT");
  row.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
  row.Open();
  row.Edit();
  change(row.Buffer());
  row.Post();
}
