/*
 * Fills the section on who the client is, with the marital status, the indicators and the agent,
 * and checks what was filled. The tables hold functions that are read at filling time, because
 * they are built at program start, before a return is open. What is known of a change of status
 * comes from one of two records, depending on the year, and is brought into one form first. If the
 * return names nobody, the figures leave the identity out and the check must skip it as well, so
 * both ask the same function.
 */
#include "returnforms/ros/personal.h"

#include "common/dates.h"
#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// How the client stood before a change of status in the year.
struct StatusChange {
  bool isChanged = false;
  // No value and 0 differ: an assessment of 0 says that none was entered, which the check reports
  // for a spouse who was assessable.
  std::optional<int> status{}, assessment{};
  bool wasAssessable = false;
  QDate date{};
};

// The answers for ROS and the marital details share no type, only the names of these fields, so a
// field read here must exist in both.
template <class Record>
StatusChange ChangeIn(const Record& record) {
  const int status = GetRosMaritalStatusCode(record.PRESTATUS);
  const QString assessment = record.PREVASSES.trimmed();
  // "Single" and "Joint" get their codes, a blank gives 0, and other text gives no value.
  const bool isKnown = assessment == "Single" || assessment == "Joint";
  // A date outside the year of the return is left unset, as it can't be that of a change in this
  // year. The spouse was assessable only if there was a change and the status before it was
  // married.
  return {.isChanged = record.MARTIALCHA,
          .status = status,
          .assessment = isKnown ? GetRosAssessmentCode(assessment) : If(assessment.isEmpty(), 0),
          .wasAssessable = record.MARTIALCHA && status == kRosMarried && record.WERE_ASSES,
          .date = record.DNEWSTATUS.year() == ReturnYear() ? record.DNEWSTATUS : QDate()};
}

/// From 2004 on it is asked with the personal details.
StatusChange Change() {
  // In these years the earlier status and assessment are read even if no change is ticked. From
  // 2004 on nothing is told without the tick.
  if (ReturnYear() < 2004) return ChangeIn(RosAnswers());
  return ReturnParam.MarStat.MARTIALCHA ? ChangeIn(ReturnParam.MarStat) : StatusChange();
}

bool IsMarried() { return RosMaritalStatus() == kRosMarried; }
std::optional<int> Assessment() { return If(IsMarried(), GetRosAssessmentCode(ReturnParam.MarStat.TYPE_ASS)); }
// Until 2004 the date is given whatever the status, from 2005 on only for the married.
std::optional<QDate> SpousesBirth() { return If(ReturnYear() < 2005 || IsMarried(), ReturnParam.MarStat.SP_DOB); }

/// Only while a widowed parent's credit can still depend on it.
std::optional<QDate> SpousesDeath() {
  const QDate died = ReturnParam.MarStat.SP_DOD;
  // For 2005 this is a death after 6 April 2000 and before today. Both ends are excluded.
  return If(died > QDate(ReturnYear() - 5, 4, 6) && died < QDate::currentDate(), died);
}

bool IsExemptFromHealthLevy(Who who) {
  // The exemption is known by its reason: whoever has none entered isn't exempt.
  return !(who == kSpouse.who ? GetHealthLevyExemptionReasonSpouse() : GetHealthLevyExemptionReasonSelf()).isEmpty();
}

/// A return that is only sent to be computed does. Before 2005 the same request gives the file to upload.
bool NamesNobody() { return ReturnParam.RosCalculation && ReturnYear() >= 2005; }

RosFigure Identity(const char* column) {
  // The question is asked inside the function, when the section is filled. Asked outside, it would
  // be settled once at program start for all returns.
  return [column] { return NamesNobody() ? std::nullopt : FirstOf(GENINFOQuery, column); };
}
std::optional<QString> SpousesPpsNumber() { return If(!NamesNobody(), ReturnParam.MarStat.SP_RSINO); }

void CheckIdentity(const RosValues& personal, Findings& findings) {
  const QString own = personal.Text("ppsnself"), spouses = personal.Text("ppsnspouse");
  findings.Need(personal.Lacks("surname"), "Personal.surname(10101)");
  findings.Need(personal.Lacks("firstname"), "Personal.firstname(10102)");
  findings.Need(own.isEmpty(), "Personal.ppsnself(10103)");
  findings.If(!IsValidPpsNumber(own), "Personal(10108): PPSN number for self not valid.");
  // A client may have no spouse, or one without a number, so its absence isn't a finding.
  if (spouses.isEmpty()) return;
  findings.If(!IsValidPpsNumber(spouses), "Personal(10109): PPSN number for spouse not valid.");
  findings.If(own == spouses, "Personal(10109): PPSN number for self and spouse cannot be the same.");
}

void CheckPersonal(RosValues& personal, Findings& findings) {
  // Without this test a return that names nobody would be told that its names and number are
  // missing.
  if (!NamesNobody()) CheckIdentity(personal, findings);
  if (personal.IsSet("stanceschange")) {
    findings.Need(personal.Lacks("newdate"), "Personal.newdate(10105). Date of new status");
    // Asks whether it is set, not whether it is lacking, because a status that ROS doesn't know is
    // there as 0 and must be reported too.
    findings.If(!personal.IsSet("prevstatus"), ReturnYear() < 2005
                                                   ? "Personal.prevstatus(10106). Previous Status cannot be empty"
                                                   : "Personal(10106): Previous marital status must be completed.");
  }
  findings.Need(personal.IsSet("expressdoubt") && personal.Lacks("details"),
                "Personal.details(10107), Expression of doubt details");
  const auto isTooEarly = [&](const char* name) {
    // The first test keeps a missing date from being compared as if it were an early one.
    return personal.IsSet(name) && TextToDate(personal.Text(name)) < QDate(1900, 1, 1);
  };
  findings.If(isTooEarly("dobself"), "Personal(10150): Invalid dob self (must be after 01/01/1900).");
  findings.If(isTooEarly("dobspouse"), "Personal(10151): Invalid dob spouse (must be after 01/01/1900).");
  // Compares with the text "0", the code that a blank assessment gets. An assessment that is
  // neither blank nor known has no value and isn't found here.
  findings.If(personal.IsSet("wereassessspouse") && personal.Text("previousassessment") == "0",
              "Personal(10160): Previous Assesment type not set.");
}

// The date of birth doesn't go through Identity, so it is told even when nobody is named.
const RosAttributes kDetails{
    Text("surname", Identity("SURNAME")),
    Text("firstname", Identity("CHRISTIAN")),
    Text("dobself", FromStatus(&TMarStatRec::CL_DOB)),
    Text("ppsnself", Identity("TAXNO")),
};

const RosAttributes kMarital{
    Code("status", RosMaritalStatus),
    Text("ppsnspouse", SpousesPpsNumber),
    Flag("stanceschange", [] { return Change().isChanged; }),
    Code("prevstatus", [] { return Change().status; }),
    Code("assessment", Assessment),
    Code("previousassessment", [] { return Change().assessment; }),
    Text("dobspouse", SpousesBirth),
    Flag("wereassessspouse", [] { return Change().wasAssessable; }),
    Flag("aremaintspouse", [] { return RosMaritalStatus() == kRosMaintainingSpouse; }),
    Flag("weremaintspouse"),
    Code("nochildren", CountRosChildren),
    Flag("areassessspouse", IsMarried),
    Text("newdate", [] { return Change().date; }),
    Text("dateofdeath", SpousesDeath),
};

const RosAttributes kIndicators{
    Flag("medcard", Status(&TMarStatRec::S_MEDHOLD, &TMarStatRec::SP_MEDHOLD)),
    Flag("prsi", Status(&TMarStatRec::SECLAIMEXE, &TMarStatRec::SPCLAIMEXE)),
    Flag("dir", IsRosProprietaryDirector),
    Flag("domicile", Status(&TMarStatRec::S_INSTATE, &TMarStatRec::SP_INSTATE)),
    Flag("citizen", Status(&TMarStatRec::S_NSTAT, &TMarStatRec::SP_NSTAT)),
    Flag("farmer", TickFarmer),
    Flag("expressdoubt", [] { return ReturnParam.ExpressionOfDoubt; }),
    Text("details", [] { return RosAnswers().DOUBTDET; }),
    Flag("exempthealthcontr", IsExemptFromHealthLevy).From(2005),
};

const RosAttributes kAgent{
    Text("agenttain", FromFirstRow(PRACTICEQuery, "TAIN")),
    Text("agentref", [] { return ReturnParam.RefNo; }),
};

// Zeros stand in this section because they are answers here, such as no children, or a flag that
// says no. The agent joins only from 2005 on.
const RegisterRosSection kPersonal({
    .element = {"Personal",
                {},
                {RosElement{"Details", kDetails}.Always(), RosElement{"Marital", kMarital}.Always(),
                 RosElement{"Indicators", kIndicators}.Always(), RosElement{"Agent", kAgent}.Always().From(2005)}},
    .check = CheckPersonal,
    .zeros = Zeros::Stand,
});

}  // namespace

int RosMaritalStatus() {
  const int status = GetRosMaritalStatusCode(ReturnParam.MarStat.STAT);
  // Until 2004 a client who maintains a spouse stays separated, so the flag aremaintspouse is
  // false in those years. The limit for home loans is the single person's either way.
  const bool maintains = ReturnYear() >= 2005 && status == kRosSeparated && ReturnParam.MarStat.MAINT_SP;
  return maintains ? kRosMaintainingSpouse : status;
}

int CountRosChildren() { return CountChildren(ReturnParam.TheClientYear()); }

}  // namespace ros
