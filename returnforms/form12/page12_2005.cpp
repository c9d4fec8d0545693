/*
 * Describes page 12 from 2005 on. Most amounts share one format, which is also laid over the
 * borrowed insurance panel so that it matches its neighbours. The details of a college course go
 * through OfOnlyStudent, as they make sense for a single student.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/college_fees.h"
#include "returnforms/panels/reliefs.h"

// An employed carer, insurance, investments and college fees.

namespace {

// The fees are a sum and so need no "Multiple": a person with two students gets that word for
// college and course, but one total for the fees. Seed capital and other business expansion relief
// come from separate figures, as do the film relief of the year and the balance of earlier years,
// so that no amount has to be split here.
const BoxPanels kBoxes{
    {.heading = "Employed carer of an incapacitated person",
     .boxes = {Beside("The carer looks after", {{"", "C1", "", Fmt::Tick, TickDependentRelativeSelf},
                                                {"", "C2", "", Fmt::Tick, TickDependentRelativeSpouse}}),
               {"The carer looks after a relative", "C3", "", Fmt::Tick, TickDependentRelativeRelative},
               {"Allowance claimed", "E27", "E28", Fmt::BlankRaised, SumEmployedCarerAllowances}}},
    AmountsAs(Fmt::BlankRaised, PermanentHealthInsurance("INSNAME", "INSNAMES")),
    {.heading = "Medical insurance",
     .boxes = {{"Premiums paid by the employer", "MED", "MED_SP", Fmt::BlankRaised,
                SumMedicalInsuranceEmployerPremiums}}},
    {.heading = "Investments",
     .boxes = {{"Seed capital", "SEED", "SEEDS", Fmt::BlankRaised, CalcBesReliefSeedCapital},
               {"Business expansion scheme", "N31", "N32", Fmt::BlankRaised, CalcBesReliefNotSeedCapital},
               {"Film investment", "N33", "N34", Fmt::BlankRaised, CalcFilmReliefOfYear},
               {"Unused film relief of earlier years", "CFW", "CFWS", Fmt::BlankRaised, CalcFilmReliefBalance}}},
    {.heading = "College fees",
     .boxes = {OfOnlyStudent("College", "COLNAME", "COLNAMES", GetCollegeName),
               OfOnlyStudent("Course", "CNAME", "CNAMES", GetCollegeCourse),
               OfOnlyStudent("Kind of course", "CTYPE", "CTYPES", GetCollegeCourseType),
               OfOnlyStudent("Its length in years", "DUR", "DURS", GetCollegeCourseYears),
               OnlyIf(CountStudents, {"Fees paid, up to the limit for a course", "FEE", "FEES", Fmt::BlankRaised,
                                      SumCollegeFeesAllowed})}},
};

// The page is registered for 2005 and carried on to later years, so a year limit on a box is the
// way to change it from some year on.
const RegisterPages kRegistered{AndLater(Form12Page(12, "2005", "Reliefs and tax credits", kBoxes))};

}  // namespace
