/*
 * Shows the marital status with its dates, the spouse's details, and directorships, employments
 * and pensions under PAYE. Dates pass through a filter that turns those outside the wanted period
 * into empty text, and the same filter decides whether the box is there at all. Whatever concerns
 * the spouse also depends on NamesSpouse or on the marital status.
 */
#include "facts/employments.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/panels/family.h"

// Marital status, and what is earned under PAYE.

namespace {

/// The date if it is later than that day, else "".
BoxFigure After(QDate day, QDate TMarStatRec::*date) {
  // The comparison is strict: after 31 December 2004, a date of 1 January 2005 is shown and 31
  // December 2004 itself is not. A null date is earlier than any valid one and gives "".
  return [=] { return ReturnParam.MarStat.*date > day ? DateToText(ReturnParam.MarStat.*date) : ""; };
}

Box DateInYear(const char* caption, const char* field, QDate TMarStatRec::*date) {
  const BoxFigure text = After(QDate(2004, 12, 31), date);
  return OnlyIf(text, {caption, field, "", Stands::Centre, text});
}

// Takes the directorships that aren't proprietary. The first test is needed because a row of
// ordinary employment isn't a proprietary directorship either.
bool IsDirectorOfFewShares(const Row& row) { return IsDirectorship(row) && !IsProprietaryDirectorship(row); }

// In the pair for the PPS number, the empty first entry takes the client's place, so that the
// spouse's number comes second.
const BoxPanels kBoxes{
    With(Only("E1 E2 E3 E4 E5", MaritalStatusAndSpouse()),
         {OnlyIf(NamesSpouse, DateInYear("Date of marriage, if in the year", "E7", &TMarStatRec::DATE_MAR)),
          OnlyIf(HasMaritalStatus({"Separated", "Divorced"}),
                 DateInYear("Date of separation or divorce, if in the year", "E10", &TMarStatRec::DATE_SEP)),
          OnlyIf(HasMaritalStatus({"Widowed"}), {"Date of death of the spouse, if after 5 April 2000", "E11", "",
                                                 Stands::Centre, After(QDate(2000, 4, 5), &TMarStatRec::SP_DOD)})}),
    {.heading = "Personal details",
     .boxes =
         {Beside("Date of birth", {{"", "E13", "", Stands::Centre, Status(&TMarStatRec::CL_DOB)},
                                   OnlyIf(NamesSpouse, {"", "E14", "", Stands::Centre, Status(&TMarStatRec::SP_DOB)})}),
          OnlyIf(NamesSpouse, {"Name of the spouse", "- E6", "", Stands::Left, Status(&TMarStatRec::SP_NAME)}),
          Beside("PPS number of the spouse",
                 {{"", "-"}, OnlyIf(NamesSpouse, CharacterBoxes("", "SPTAXNO", "", Status(&TMarStatRec::SP_RSINO)))})}},
    Directorships("Directorships with up to 15% of the shares", 3, IsDirectorOfFewShares),
    PayeEmployments(),
    PayePensions(),
};

const RegisterPages kRegistered{AndLater(Form12Page(3, "2005", "Marital status and PAYE income", kBoxes, "REFNO"))};

}  // namespace
