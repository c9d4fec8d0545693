/*
 * Dates a Form 11 by choosing between two rows: the TAXADMIN row answers if its year counts and it
 * holds a date, otherwise DAT_RET of the submission does.
 */
#include "facts/administration.h"

#include "common/tax_years.h"

bool IsForm11Submission(const Row& row) { return row.Text("CODE") == "0001"; }
bool IsSubmitted(const Row& row) { return !row.IsEmpty("DATE_REV") || !row.IsEmpty("DATE_ROS"); }
bool IsInForce(const Row& admin) { return GetCalendarYearOfTaxYear(admin.Text("YEAR")) >= kFirstYearOfTaxAdmin; }

Value DateOfForm11(const Row& admin, const Row& submission) {
  if (IsInForce(admin) && IsSubmitted(admin)) return admin.Get(admin.IsEmpty("DATE_ROS") ? "DATE_REV" : "DATE_ROS");
  return submission.Get("DAT_RET");
}
