/*
 * Lays out page 3 for 2004 and for 2005 on from one list. Much of it is read from the record
 * ReturnParam.MarStat, which holds client and spouse side by side, so a box picks the member for
 * the person asked. IsMarried is the common gate for the spouse's name and date of birth and for
 * the kind of assessment. Rows that end in years come or go between 2004 and 2005.
 */
#include "common/records.h"
#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/figures.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/family.h"

// Personal and marital status, children, and the circumstances on which allowances depend.

namespace {

/// A marital status now, and before it changed in the year.
Box MaritalStatus(const char* caption, const char* now, const char* before, const QStringList& statuses, int from = 0,
                  int to = 9999) {
  // Captured by value because the rule runs when the page is filled. By then the status list
  // passed as a temporary in the table is gone, and a reference to it would dangle.
  const auto fill = [=](PageRun& run) {
    const TMarStatRec& status = ReturnParam.MarStat;
    if (statuses.contains(status.STAT)) run.Set(now, "X");
    // PRESTATUS counts only together with MARTIALCHA, so an old entry without a change ticks
    // nothing. A client who was married and was widowed in the year gets E3 and PRE_MARRIED.
    run.Set(before, status.MARTIALCHA && statuses.contains(status.PRESTATUS) ? "X" : "");
  };
  return {caption, now, before, Stands::AsTick, BoxRule(fill), from, to};
}

// Compares the exact text, so "Separated" and "Widowed" count as not married and lose the boxes
// that hang on this test.
bool IsMarried() { return ReturnParam.MarStat.STAT == "Married"; }
BoxFigure IsAssessed(const char* type) {
  // The person is ignored, as the assessment is one for the couple. The status is asked too, so
  // that a TYPE_ASS on record for an unmarried client ticks nothing.
  return [type](Who) { return IsMarried() && ReturnParam.MarStat.TYPE_ASS == type; };
}

// Keeps spouse details that are still on record off the page when the client is not married.
QString IfMarried(const QString& text) { return IsMarried() ? text : ""; }

void FillDatesOfBirth(PageRun& run) {
  run.Set("E13", DateToText(ReturnParam.MarStat.CL_DOB));
  if (IsMarried()) run.Set("E14", DateToText(ReturnParam.MarStat.SP_DOB));
}

QString LevyExemptionReason(Who who) {
  if (who == "SELF") return GetHealthLevyExemptionReasonSelf();
  // Under any other assessment the spouse's reason stays empty, and with it the tick in HEALTH_SP,
  // which asks whether this text is empty.
  return IsMarried() && ReturnParam.MarStat.TYPE_ASS == "Joint" ? GetHealthLevyExemptionReasonSpouse() : "";
}

bool IsIncapacitated(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  const bool isClient = who == "SELF";
  // From 2005 the person's flag is enough. Before that, or without the flag, the dependent
  // relative test decides: on a 2004 return with S_INC set, INC_S still waits for
  // TickDependentRelativeSelf.
  if (ReturnYear() >= 2005 && (isClient ? status.S_INC : status.SP_INC)) return true;
  return isClient ? TickDependentRelativeSelf() : TickDependentRelativeSpouse();
}

// Separated and divorced share E4_5 up to 2004 and have a box each from 2005; a status that none
// of these rows lists ticks nothing. The date of the change needs MARTIALCHA, the date of death
// the status "Widowed". Status is given two members of the record, the client's first. Tick and
// reason for the health levy come from the same function, so they cannot disagree.
const BoxPanels kBoxes{
    {.heading = "Marital status",
     .boxes = {MaritalStatus("Single", "E1", "PRE_SINGLE", {"Single", "Single Parent"}),
               MaritalStatus("Married", "E2", "PRE_MARRIED", {"Married"}),
               MaritalStatus("Widowed", "E3", "PRE_WIDOW", {"Widowed"}),
               MaritalStatus("Separated or divorced", "E4_5", "PRE_OTHER", {"Separated", "Divorced"}, 0, 2004),
               MaritalStatus("Separated", "E4", "PRE_SEP", {"Separated"}, 2005),
               MaritalStatus("Divorced", "E5", "PRE_DIV", {"Divorced"}, 2005)},
     .columns = "Now|Before a change"},
    {.heading = "Changes in the year, and assessment of a married couple",
     .boxes = {{"Date on which the marital status changed", "PRE_DATE", "", Stands::Centre,
                [] { return ReturnParam.MarStat.MARTIALCHA ? DateToText(ReturnParam.MarStat.DNEWSTATUS) : ""; }},
               {"Date of death of the spouse", "E11", "", Stands::Centre,
                [] { return ReturnParam.MarStat.STAT == "Widowed" ? DateToText(ReturnParam.MarStat.SP_DOD) : ""; }},
               {"Separated, and maintaining the spouse", "MAINT", "", Fmt::TickIf,
                [] { return ReturnParam.MarStat.STAT == "Separated" && ReturnParam.MarStat.MAINT_SP; }, 2005},
               {"Joint assessment", "JOINT_A", "", Fmt::Tick, IsAssessed("Joint")},
               {"Separate assessment", "SEP_A", "", Fmt::Tick, IsAssessed("Single")},
               {"Separate treatment", "SEP_T", "", Fmt::Tick, [] { return false; }}},
     .columns = ""},
    {.heading = "Spouse",
     .boxes = {{"First name", "E6_FN", "", Stands::Left, [] { return IfMarried(ReturnParam.MarStat.SP_NAME); }},
               {"Surname before marriage", "E6", "", Stands::Left,
                [] { return IfMarried(ReturnParam.MarStat.MAIDEN); }},
               {"PPS number", "E9", "", Stands::Left, [] { return IfMarried(ReturnParam.MarStat.SP_RSINO); }}},
     .columns = ""},
    {.heading = "Personal details",
     .boxes = {{"Date of birth", "E13", "E14", Stands::Centre, FillDatesOfBirth},
               {"Director who holds more than 15% of the company", "N43", "N45", Fmt::Tick,
                [](Who who) { return CountDirectorshipsOver15Percent(who) > 0; }},
               {"Farmer", "N15", "N16", Fmt::TickIf, TickFarmer},
               {"Exempt from PRSI", "TWO5", "TWO7", Fmt::TickIf,
                Status(&TMarStatRec::SECLAIMEXE, &TMarStatRec::SPCLAIMEXE)},
               OnlyIf(GetPrsiExemptionType,
                      {"Reason for the exemption from PRSI", "N17", "N21", Stands::Left, GetPrsiExemptionType}),
               {"Exempt from the health levy", "HEALTH_S", "HEALTH_SP", Fmt::Tick,
                [](Who who) { return !LevyExemptionReason(who).isEmpty(); }},
               {"Reason for the exemption from the health levy", "H_S_REASON", "H_SP_REASON", Stands::Left,
                LevyExemptionReason},
               {"Medical card holder", "N29", "N30", Fmt::TickIf,
                Status(&TMarStatRec::S_MEDHOLD, &TMarStatRec::SP_MEDHOLD)},
               {"Permanently incapacitated", "INC_S", "INC_SP", Fmt::Tick, IsIncapacitated},
               {"Not resident in the State", "N35", "N37", Fmt::TickIf,
                Status(&TMarStatRec::NONRES_S, &TMarStatRec::NONRES_SP)},
               {"Irish citizen, not ordinarily resident in the State", "N27", "N28", Fmt::TickIf,
                Status(&TMarStatRec::S_NSTAT, &TMarStatRec::SP_NSTAT)},
               {"Not domiciled in the State", "N25", "N26", Fmt::TickIf,
                Status(&TMarStatRec::S_INSTATE, &TMarStatRec::SP_INSTATE)}}},
    {.heading = "Children",
     .boxes = {{"Number of children", "CHILD", "", Fmt::CountIf,
                [] { return CountChildren(ReturnParam.TheClientYear()); }},
               {"Of these, permanently incapacitated", "INC", "", Fmt::CountIf,
                [] { return CountIncapacitatedChildren(ReturnParam.TheClientYear()); }},
               {"One-parent family credit", "E19", "", Fmt::Tick, TickOneParentFamilyCredit},
               {"Widowed parent credit", "E20", "", Fmt::Tick, TickWidowedParentCredit},
               {"Incapacitated child credit", "E21", "", Fmt::Tick, TickIncapacitatedChild},
               {"Higher exemption limit for children", "E22", "", Fmt::Tick, TickExemptionLimitChildIncrease}},
     .columns = ""},
};

const RegisterPages kRegistered{
    Form11Page(3, "2004", "Personal and marital status", kBoxes, "TWO9 TWO10"),
    AndLater(Form11Page(3, "2005", "Personal and marital status", kBoxes, "TWO9 TWO10")),
};

}  // namespace
