/*
 * Sets up the first two pages of the claim: who claims, for whom and to which account on page 1,
 * the expenses and deductions on page 2. The tables are static data, so their boxes hold functions
 * that read the health expenses and ReturnParam later, when a page is filled. Shared panels supply
 * the common boxes, and With adds those of this claim.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/addresses.h"
#include "returnforms/panels/health_expenses.h"

// The claim itself, the same for every year: who claims for whom, and the expenses.

namespace {

// A name is divided at its first blank.
QString FirstNamePart(const QString& name) { return name.trimmed().section(' ', 0, 0); }
// Everything after the first blank counts as surname: a name of three words puts two of them here,
// and a single word leaves the surname empty. Trimming first keeps a leading blank from being
// taken as the division.
QString SurnamePart(const QString& name) { return name.trimmed().section(' ', 1); }

// Place 2 reads NAME2 and RELATION2 and fills FNAME2, SNAME2 and RELAT2.
Box Person(const char* caption, int place) {
  const QString number = QString::number(place);
  // The box outlives this call, so the lambda holds its own copy of the number. Columns 0, 1 and 2
  // follow the order of the headings in kClaimant.
  const auto particular = [number](int column) -> std::optional<BoxValue> {
    if (column == 2) return HEALTHEXQuery->FieldByName("RELATION" + number).Text();
    const QString name = HEALTHEXQuery->FieldByName("NAME" + number).Text();
    return column == 0 ? FirstNamePart(name) : SurnamePart(name);
  };
  return OnlyIf(HasHealthExpenses,
                {caption, QString("FNAME%1 SNAME%1 RELAT%1").arg(place), "", Stands::Left, ColumnFigure{particular}});
}

const BoxPanels kClaimant{
    With(Taxpayer(), {{"Employer's registered number", "EMPREG", "", Stands::Left, GetEmployerRegistrationNumber}}),
    With(TaxOffice(), {CollectionDistrict()}),
    {.heading = "This claim",
     .boxes = {{"Tax year", "TAXYEAR", "", Stands::Centre, [] { return ReturnParam.TaxYear; }},
               {"Which ended on", "YEAREND", "", Stands::Centre, [] { return DateToText(ReturnYearEnd); }},
               {"Form P60 is enclosed", "P60", "", Fmt::Tick, CountOf(P_SALPENQuery, "P60 = 'Y'")},
               {"Form MED 2 is held for dental expenses", "MED2", "", Fmt::Tick, HealthAmount("DENTAL")}},
     .columns = ""},
    {.heading = "Persons for whom the expenses were paid",
     .boxes = {Person("First person", 1), Person("Second person", 2), Person("Third person", 3),
               Person("Fourth person", 4), HealthText("Date of birth of a relative", "REL_DOB", "REL_DOB"),
               HealthText("PPS number of the relative", "REL_PPS", "REL_PPS")},
     .columns = "First name|Surname|Relationship"},
    {.heading = "Account for the refund",
     .boxes = {HealthText("Sort code", "SORT_CODE", "SORT_CODE"),
               HealthText("Account number", "ACCOUNT_NO", "ACCOUNT")},
     .columns = ""},
    Declaration(),
};

/// The totals stand as they are stored.
BoxPanel AsStored(const BoxPanel& panel) { return AmountsAs(Fmt::None2, AsIn(2003, panel)); }

// Of a total of 1,000 with 300 for a nursing home and 200 for dental care, SUBTOTAL shows 500. A
// dental amount also brings the note on MED 2, in step with the tick on page 1.
const BoxPanels kExpenses{
    With(AsStored(HealthExpenses()),
         {{"A stay in hospital is among the expenses", "HOSTICK", "", Fmt::TickIf, HealthAmount("HOSPITAL")},
          OnlyIf(HealthAmount("DENTAL"),
                 {"The dental expenses are", "DENTNOTE", "", Stands::Centre, Always("per MED 2")}),
          OnlyIf(HasHealthExpenses,
                 {"Total without nursing home and dental expenses", "SUBTOTAL", "", Fmt::None2,
                  Less(HealthAmount("TOTALEXP"), HealthAmount("NURSINGHME"), HealthAmount("DENTAL"))})}),
    AsStored(HealthDeductions()),
};

ReturnPage Page(int page, const char* title, const BoxPanels& panels, const char* fields) {
  return {.form = ReturnForm::Med1,
          .page = page,
          .year = "",
          .templateName = QString("MED1P%1.doc").arg(page),
          .title = title,
          .fields = fields,
          .panels = panels};
}

// Static objects of one file are made in the order of their definition, so this table has to stay
// below kClaimant and kExpenses.
const RegisterPages kRegistered{
    Page(1, "Claim for health expenses", kClaimant, "W TAXNO"),
    Page(2, "Expenses and deductions", kExpenses, "W TAXNO TAX_YEAR REL_DOB REL_PPS NURSETICK")};

}  // namespace
