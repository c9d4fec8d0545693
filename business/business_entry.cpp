/*
 * Ties an entry window to the selected business, reading its accounting year on opening and again
 * before each addition or edit, and offers the checks that such windows share.
 */
#include "business/business_entry.h"

#include "platform/forms/messages.h"

BusinessEntry::BusinessEntry(const EntrySpec& entrySpec, std::function<bool(const Row&)> isListed)
    : TfrmDataEntry(entrySpec), isListed_(std::move(isListed)) {}

void BusinessEntry::FormCreate() {
  // The business, its year and the filter are in place before the base builds the window, so hooks
  // called from there can rely on them.
  business = Business::Selected();
  year = business.Year();
  if (isListed_) {
    tbl1.SetFilter(isListed_);
    tbl1.SetFiltered(true);
  }
  TfrmDataEntry::FormCreate();
}

bool BusinessEntry::CanAdd() {
  year = business.Year();
  return TfrmDataEntry::CanAdd();
}

bool BusinessEntry::CanEdit() {
  year = business.Year();
  return TfrmDataEntry::CanEdit();
}

void BusinessEntry::RefuseOnLeaving(const std::optional<Fault>& fault) {
  if (!fault) return;
  ShowError(fault->text);
  if (!fault->control.isEmpty()) Focus(fault->control);
}

bool BusinessEntry::IsAmong(const std::vector<Row>& rows, const char* column, const QString& text) {
  // Empty text matches nothing, not even rows that are empty too.
  return !text.isEmpty() && std::ranges::any_of(rows, [&](const Row& row) {
    return row.Text(column).compare(text, Qt::CaseInsensitive) == 0;
  });
}

std::optional<Fault> BusinessEntry::CheckPercentage(const Row& row, const char* column) {
  // Both 0 and 100 are allowed.
  if (row.Number(column) < 0 || row.Number(column) > 100) return Fault{"Not a valid percentage", column};
  return {};
}
