#include "entry/paye_abroad.h"

#include "common/session.h"
#include "entry/mar_stat.h"

void StorePayeAllowances(RowSet& employments, const Amount& pay, const char* ofClient, const char* ofSpouse) {
  double client = 0, spouse = 0;
  for (int i = 0; i < employments.RowCount(); ++i) {
    const Row row = employments.RowAt(i);
    if (row.Text("PALL") == "Y") (row.Text("SELF") == "Self" ? client : spouse) += pay(row);
  }
  const double limit = session.CurrentLiaPara.PAYE_ALL;
  ChangeMarStat([&](Row& status) {
    status.Set(ofClient, status.Logical("NOT_PAYES") ? 0 : std::min(client, limit));
    status.Set(ofSpouse, status.Logical("NOT_PAYESP") ? 0 : std::min(spouse, limit));
  });
}
