/*
 * Shows the AP_OTHER rows of one source in a modal list and answers their sum. The total belongs
 * to ShowApOther; the window holds a reference to it and fills it in on closing, so it must
 * outlive the window.
 */
#include "business/profit/other_items.h"

#include "business/list_window.h"

namespace {

const EntrySpec kSpec{
    .caption = {},
    .table = "AP_OTHER",
    .scope = Scope::Business,
    .grid = {{"DESC", "Description"}, {"AMOUNT", "Amount"}},
};

/// From source 1 on.
const char* const kCaptions[] = {
    "Adjusted Profit Additions - Partially Disallowable - Other",
    "Adjusted Profit Additions - Expenditure Not Wholly for The Trade - Other",
    "Adjusted Profit Additions - Wholly Disallowable - Other",
    "Adjusted Profit Deductions - Tax Deductable Items - Other",
    "Adjusted Profit Deductions - Non Trade Income - Other",
};

class TfrmAp_Other : public ListWindow {
 public:
  // The source must be from 1 to 5, as it picks the caption by its place in kCaptions.
  TfrmAp_Other(int source, std::optional<double>& total)
      : ListWindow(kSpec, Editing::Rows, [source](const Row& item) { return item.Integer("SOURCE") == source; }),
        source_(source),
        total_(total) {
    setObjectName("TfrmAp_Other");
    setWindowTitle(kCaptions[source - 1]);
    findChild<QAction*>("Exit")->setVisible(false);
  }

 protected:
  // Without its source a new row would not meet the condition of this list.
  void AfterInsert(Row& item) override { item.Set("SOURCE", source_); }

  // Starting from 0 makes an empty list answer 0, which differs from the missing value left when
  // the window was not closed this way.
  void FormClose() override {
    total_ = 0;
    for (int i = 0; i < tbl1.RowCount(); ++i) *total_ += tbl1.RowAt(i).Number("AMOUNT");
  }

 private:
  int source_;
  std::optional<double>& total_;
};

}  // namespace

std::optional<double> ShowApOther(int source) {
  std::optional<double> total;
  OpenModal(std::make_unique<TfrmAp_Other>(source, total));
  return total;
}
