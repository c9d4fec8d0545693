/*
 * Builds the panels about the person, the spouse and the people they care for. A panel pairs
 * captions and form fields with figures, most of which are functions that read ReturnParam or
 * P_CHILDRQuery when they are called, so the right client and year must be loaded by then. Tests
 * such as IsAsked, NamesSpouse and ClaimsChildCredit decide which boxes get a figure. Where the
 * rules change between 2001 and 2002, one field is listed twice with year ranges that must not
 * overlap.
 */
#include "returnforms/panels/family.h"

#include "common/family.h"
#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/reliefs.h"

namespace {

const TMarStatRec& MarStat() { return ReturnParam.MarStat; }

/// Somebody who lives abroad isn't asked.
bool IsAsked() { return ReturnYear() < 2002 ? !MarStat().S_NSTAT : !MarStat().NONRES_S; }

// Both limits are strict and fixed. Before 2002 a marriage on 5 April 2001 isn't recent and one on
// 6 April is; from 2002 on the first day that counts is 1 January 2002, however late the return's
// year.
bool MarriedLately() {
  return NamesSpouse() && MarStat().DATE_MAR > (ReturnYear() < 2002 ? QDate(2001, 4, 5) : QDate(2001, 12, 31));
}
// HasMaritalStatus gives a figure, not a bool, so its number is taken: above 0 if a status
// matches, 0 if none does or the person isn't asked.
bool SeparatedLately() {
  return HasMaritalStatus({"Separated", "Divorced"}).Number("BOTH") > 0 && MarStat().DATE_SEP > QDate(1996, 4, 5);
}

// Adds two truth values, so the result is 0, 1 or 2, by which Blindness chooses its box. Anything
// but "Y", a blank too, counts as no.
int CountBlind() { return (MarStat().PMED_CERT == "Y") + (MarStat().SMED_CERT == "Y"); }

// A null query counts as no children, which keeps Child from reading a row through it.
int CountListedChildren() { return P_CHILDRQuery ? P_CHILDRQuery->Rows().RowCount() : 0; }
// Three children still fit the places of ChildrenClaimedFor; with a fourth, Child gives a notice
// instead of the list.
bool HasTooManyChildren() { return CountChildren(ReturnParam.TheClientYear()) > 3; }

/// Name, date of birth, and infirmity and school of the child in this place.
Box Child(const char* caption, const char* fields, int place) {
  // The place is captured by copy, since the box keeps this function after Child has returned.
  const auto particular = [place](int column) -> std::optional<BoxValue> {
    // The sum is 0 only for the name of the first child, which takes the notice. Place 0 with
    // column 1, or place 1 with column 0, gives 1 and stays empty.
    if (HasTooManyChildren())
      return place + column == 0 ? std::optional<BoxValue>("Available on Request") : std::nullopt;
    // Must come before RowAt: with two children listed, place 2 has no row.
    if (place >= CountListedChildren()) return {};
    const Row child = P_CHILDRQuery->Rows().RowAt(place);
    if (column == 2) return JoinLines({child.Text("INFIRMITY"), child.Text("SCH_NAME")});
    return child.Text(column == 0 ? "NAME" : "KID_DOB");
  };
  return OnlyIf(ClaimsChildCredit, {caption, fields, "", Stands::Left, ColumnFigure{particular}});
}

// The answer need not be a yes or no: callers also pass a date of birth or a count.
Box Question(const char* caption, const char* self, const char* spouse, const BoxFigure& answer) {
  return {caption, self, spouse, Fmt::YesNoIf, answer};
}

// One directorship gives its percentage, two or more give "Multiple", none gives "None".
QString Shareholding(Who who) {
  const int count = CountDirectorshipsOver15Percent(who);
  return count == 1 ? GetDirectorShareholdingOver15Percent(who) : count > 1 ? "Multiple" : "None";
}

}  // namespace

BoxPanel MaritalStatusAndSpouse() {
  BoxPanel panel{.heading = "Marital status",
                 .boxes = {{"Single", "E1", "", Fmt::TickIf, HasMaritalStatus({"Single", "Single Parent"})},
                           {"Married", "E2", "", Fmt::TickIf, HasMaritalStatus({"Married"})},
                           {"Widowed", "E3", "", Fmt::TickIf, HasMaritalStatus({"Widowed"})},
                           {"Separated", "E4", "", Fmt::TickIf, HasMaritalStatus({"Separated"})},
                           {"Divorced", "E5", "", Fmt::TickIf, HasMaritalStatus({"Divorced"})}},
                 .columns = ""};
  // Lists the field twice: up to 2001 it is left alone when the condition fails, from 2002 on it
  // then says "None".
  const auto add = [&](const char* caption, const char* field, Stands place, const BoxFigure& condition,
                       const BoxFigure& text) {
    const Box box = OnlyIf(condition, {caption, field, "", place, text});
    panel.boxes.push_back(Until(2001, box));
    panel.boxes.push_back(From(2002, Otherwise("None", box)));
  };
  add("Date of a recent marriage", "E7", Stands::Centre, MarriedLately, Status(&TMarStatRec::DATE_MAR));
  add("Date of separation, if after 5 April 1996", "E10", Stands::Centre, SeparatedLately,
      Status(&TMarStatRec::DATE_SEP));
  add("Date of death of the spouse", "E11", Stands::Centre, HasMaritalStatus({"Widowed"}),
      Status(&TMarStatRec::SP_DOD));
  add("Name of the spouse", "E6", Stands::Left, NamesSpouse, Status(&TMarStatRec::SP_NAME));
  add("Surname before marriage", "E8", Stands::Left, NamesSpouse, Status(&TMarStatRec::MAIDEN));
  add("PPS number of the spouse", "E9", Stands::Left, NamesSpouse, Status(&TMarStatRec::SP_RSINO));
  return panel;
}

// The date of birth answers the first question and fills the box below it, so the two agree.
BoxPanel PersonalDetails() {
  return {.heading = "Personal details",
          .boxes = {Question("Aged 65 or over", "TWO1/TWO2", "TWO3/TWO4", GetDateOfBirthIfAged65),
                    {"Date of birth, if so", "E13", "E14", Stands::Centre, GetDateOfBirthIfAged65},
                    Question("Director who holds more than 15% of the company", "N43/N44", "N45/N46",
                             CountDirectorshipsOver15Percent),
                    {"Per cent of its shares held", "N13", "N14", Stands::Centre, Shareholding},

                    Question("Exempt from PRSI", "TWO5/TWO6", "TWO7/TWO8",
                             Status(&TMarStatRec::SECLAIMEXE, &TMarStatRec::SPCLAIMEXE)),
                    {"Reason for the exemption", "N17", "N21", Stands::Left,
                     Either(GetPrsiExemptionType, GetPrsiExemptionType, Always("None"))}}};
}

// Two of these answers also steer IsAsked: S_NSTAT before 2002 and NONRES_S from then on.
BoxPanel Circumstances() {
  return {.heading = "Farming, medical card and residence",
          .boxes = {Question("Farmer", "N15/N31", "N16/N32", TickFarmer),
                    Question("Medical card holder", "N29/N33", "N30/N34",
                             Status(&TMarStatRec::S_MEDHOLD, &TMarStatRec::SP_MEDHOLD)),
                    Question("Not resident in the State", "N35/N36", "N37/N38",
                             Status(&TMarStatRec::NONRES_S, &TMarStatRec::NONRES_SP)),
                    Question("Irish citizen, not ordinarily resident in the State", "N27/N39", "N28/N40",
                             Status(&TMarStatRec::S_NSTAT, &TMarStatRec::SP_NSTAT)),
                    Question("Not domiciled in the State", "N25/N41", "N26/N42",
                             Status(&TMarStatRec::S_INSTATE, &TMarStatRec::SP_INSTATE))}};
}

BoxPanel HomeCarerClaim() {
  return {.heading = "Home carer",
          .boxes = {{"Income of the carer", "E12", "", Stands::Right, CalcHomeCarerTestE12},
                    {"Cares for a child", "E34", "", Stands::AsTick},
                    {"Cares for an incapacitated child", "E35", "", Stands::AsTick},
                    {"Cares for a dependent relative", "E36", "", Stands::AsTick}},
          .columns = ""};
}

// E16 is a tick up to 2001. From 2002 on it is a text, "X" for two blind spouses and "None"
// otherwise.
BoxPanel Blindness() {
  const Box both = OnlyIf(AreSeveral(CountBlind), {"Both spouses are blind", "E16", "", Stands::Centre, Always("X")});
  return {.heading = "Blind person",
          .boxes = {{"One person is blind", "E15", "", Fmt::TickIf, IsOne(CountBlind)},
                    {both.caption, "E16", "", Fmt::TickIf, AreSeveral(CountBlind), 0, 2001},
                    From(2002, Otherwise("None", both))},
          .columns = ""};
}

// E18 holds the allowance up to 2001 and the credit from 2002 on; the last numbers of a box are
// its first and last year.
BoxPanel DependentRelatives() {
  return {.heading = "Dependent relatives",
          .boxes = {{"Number of relatives", "E17", "", Fmt::Count, CountDependentRelatives},
                    {"Allowance claimed", "E18", "", Fmt::None2, SumAllowancesForRelatives, 0, 2001},
                    {"Credit claimed", "E18", "", Fmt::None2, CalcDependentRelativeCredit, 2002},
                    From(2002, Blanks("E17S E18S"))},
          .columns = ""};
}

// ClaimsChildCredit tests the same four claims. One added here alone would not bring up the list
// of children.
BoxPanel ChildCredits() {
  return {.heading = "Claims for children",
          .boxes = {{"One-parent family credit", "E19", "", Fmt::Tick, TickOneParentFamilyCredit},
                    {"Widowed parent credit", "E20", "", Fmt::Tick, TickWidowedParentCredit},
                    {"Incapacitated child credit", "E21", "", Fmt::Tick, TickIncapacitatedChild},
                    {"Higher exemption limit for children", "E22", "", Fmt::Tick, TickExemptionLimitChildIncrease}},
          .columns = ""};
}

BoxPanel ChildrenClaimedFor() {
  return {.heading = "Children claimed for",
          .boxes = {Child("First child", "E23 E40 E41", 0), Child("Second child", "E42 E43 E44", 1),
                    Child("Third child", "E45 E46 E47", 2)},
          .columns = "Name|Date of birth|Infirmity, school"};
}

BoxPanel EmployedCarer() {
  return {
      .heading = "Employed carer of an incapacitated person",
      .boxes = {{"The carer looks after", "E24", "E25", Fmt::Tick,
                 [](Who who) { return who == "SELF" ? TickDependentRelativeSelf() : TickDependentRelativeSpouse(); }},
                {"The carer looks after a relative", "E26", "", Fmt::Tick, TickDependentRelativeRelative},
                {"Allowance claimed", "E27", "E28", Fmt::None2, SumEmployedCarerAllowances}}};
}

// The list is copied into the function, which runs after the caller's own list is gone. For
// somebody who isn't asked no status matches, so none of the status boxes is ticked.
BoxFigure HasMaritalStatus(const QStringList& statuses) {
  return [statuses] { return IsAsked() && statuses.contains(GetMaritalStatus(MarStat())); };
}
// Up to 2001 a couple assessed as single persons has no spouse to name; from 2002 on the stored
// status alone counts, so theirs is named.
bool NamesSpouse() {
  return IsAsked() && (ReturnYear() < 2002 ? GetMaritalStatus(MarStat()) : MarStat().STAT) == "Married";
}

bool ClaimsChildCredit() {
  return TickOneParentFamilyCredit() || TickWidowedParentCredit() || TickIncapacitatedChild() ||
         TickExemptionLimitChildIncrease();
}

// Trimming serves the test only: "K " has one letter left and gives "", while a longer type is
// returned as stored.
QString GetPrsiExemptionType(Who who) {
  const QString type = who == "SELF" ? MarStat().SEEXEMTYPE : MarStat().SPEXEMTYPE;
  return type.trimmed().size() > 1 ? type : "";
}
