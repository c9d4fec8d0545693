/*
 * Edits the salary of each partner in AP_PART. Before the list is set up, FormCreate takes the
 * number of partners from the TRADE rows and FitRowsTo brings the salary rows to that number, so
 * the user fills in salaries but neither adds nor numbers partners.
 */
#include "business/business.h"
#include "business/list_window.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/action_class.h"
#include "platform/tables/database.h"

namespace {

const EntrySpec kSpec{
    .caption = "Adjusted Profit - Partner Salaries - Company: ",
    .table = "AP_PART",
    .scope = Scope::Business,
    .grid = {{.column = "PART_NO", .title = "Partner Number", .isReadOnly = true}, {"DRAWING", "Salary"}},
};

// Takes NO_PARTS from the first TRADE row whose own TRADE flag is false. Without such a row it
// answers 0, which FormCreate reports as no partners entered.
int PartnersOf(const Business& business) {
  for (const Row& trade : business.Rows("TRADE")) {
    if (!trade.Logical("TRADE")) return trade.Integer("NO_PARTS");
  }
  return 0;
}

/// One row for each partner: those of partners who have left go, with their salaries.
void FitRowsTo(int partners, const Business& business) {
  const auto salaries = business.Open(kSpec.table);
  // Has to be read before the deletions, which change the count. With 5 rows and 3 partners the
  // last two rows go, and the second and third are numbered 2 and 3 again.
  const bool hadMore = salaries->RowCount() > partners;
  while (salaries->RowCount() > partners) {
    salaries->Last();
    salaries->Delete();
  }
  for (int place = 1; hadMore && place < partners; ++place) {
    salaries->MoveTo(place);
    salaries->Edit();
    salaries->Set("PART_NO", place + 1);
    salaries->Post();
  }
  // With 2 rows and 4 partners, numbers 3 and 4 are added; the rows already there keep their
  // salaries.
  for (int number = salaries->RowCount() + 1; number <= partners; ++number)
    business.Append(kSpec.table, {{"PART_NO", number}});
}

class TFRMAP_PARTNERSALARIES : public ListWindow {
 public:
  TFRMAP_PARTNERSALARIES() : ListWindow(kSpec, Editing::Cells) {
    setObjectName("TFRMAP_PARTNERSALARIES");
    setWindowTitle(kSpec.caption + session.CurrentBusinessName);
    findChild<QAction*>("Exit")->setVisible(false);
  }

 protected:
  void FormCreate() override {
    const Business business = Business::Selected();
    const int partners = PartnersOf(business);
    if (partners <= 0) Fail("Number of Partners Entered As Zero in Personal Data Entry Section");
    // A read-only database shows the rows as they are. Otherwise the fitting comes before the base
    // FormCreate, so that the list starts from the right rows.
    if (!session.DBReadOnly) database->Together([&] { FitRowsTo(partners, business); });
    ListWindow::FormCreate();
  }
};

const ActionClass kClass("TFRMAP_PARTNERSALARIES", [] { OpenModal(std::make_unique<TFRMAP_PARTNERSALARIES>()); });

}  // namespace
