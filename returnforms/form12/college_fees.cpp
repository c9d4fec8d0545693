/*
 * Counts students per person for boxes on college fees. StudentsOf takes whoever isn't SELF for
 * the spouse, so asking for BOTH would count the spouse's alone.
 */
#include "returnforms/form12/college_fees.h"

#include "returnforms/core/allowance_boxes.h"

Box OfOnlyStudent(const char* caption, const char* self, const char* spouse, const BoxFigure& text) {
  return OnlyIf(CountStudents,
                {caption, self, spouse, Stands::Left, Either(IsOne(CountStudents), text, Always("Multiple"))});
}

int CountStudents(Who who) { return CountCollegeFeesWhere(StudentsOf(who)); }

QString StudentsOf(Who who) { return who == "SELF" ? "TOWHOM = 'Self' or TOWHOM = 'Child'" : "TOWHOM = 'Spouse'"; }
