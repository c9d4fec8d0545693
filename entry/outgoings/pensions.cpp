/*
 * Provides two entry forms, one for pension contributions in SSUP_ANN and one for PRSAs in the
 * table PRSA. Both take captions that name the tax year from YearCaptions once their fields are
 * made. The contributions form adds up its PRSA parts in Totals, and Compute repeats that sum
 * before it derives the relief limit from the employment's gross pay and the person's age. The
 * PRSA form stores its amounts as entered and checks that exactly one certificate is ticked.
 */
#include "common/employment.h"
#include "common/numbers.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "entry/employments.h"
#include "entry/form12.h"
#include "facts/reliefs.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

/// What the amounts are called that depend on the tax year; codes such as "99/00" keep the plain captions.
struct YearCaptions {
  QString paidAfter = "Amount paid after the year for which relief is claimed in it";
  QString total = "Total Amount claimed";

  // For the year "2005" the captions speak of payments between 01/01/2006 and 31/10/2006 and of
  // relief claimed in 2005. Both places marked %1 take the first argument. A code such as "99/00"
  // fails the conversion, and the constructor returns with the defaults in place.
  YearCaptions() {
    bool isNumber = false;
    const int year = session.CurrentTaxYear.toInt(&isNumber);
    if (!isNumber) return;
    paidAfter =
        QString("Amount paid between 01/01/%1 and 31/10/%1 for which relief is claimed in %2").arg(year + 1).arg(year);
    total = QString("Total Amount claimed in %1").arg(year);
  }
};

// Superannuation and additional voluntary contributions.

static const EntrySpec kContributions{
    .caption = "Pension Contributions (Superannuation)",
    .table = "SSUP_ANN",
    .menuColumn = "PEN_CON",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COMPANY", "Company"},
            {"EMPLOY", "Employment"},
            {"PREM_PAID", "Premium Paid"},
            {"TOTAMT", "PRSA Claimed"},
        },
    .details =
        {
            Pick("EMPLOY", "Employment:").OrNone(),
            List("COMPANY", "Company:").ItemsFrom("LIFE", "DESC"),
            Edit("POLIC_TYPE", "Policy Type:"),
            Edit("DATEPREM", "Date of Premium :"),
            Edit("PREM_PAID", "Premium Paid:"),
            Tick("COPY", "Copy on File"),
            Tick("MIGRANT", "Migrant Relief"),
            Edit("AMTREL2", "Amount paid after the year"),
            Form12Button(),
        },
    .amounts =
        {
            Edit("OCCUP",
                 "Contributions to Occupational or Statutory Pension scheme (for which no further relief is due)"),
            Edit("PROVIDER", "Name of PRSA Provider :"),
            Edit("AMTDEDUC", "Amount deducted by your employer from your salary for which no further relief is due"),
            Edit("AMTCONTRIB", "Amount contributed by your employer"),
            Edit("AMTDIRECT", "PRSA contributions paid directly by you to a PRSA provider "),
            Edit("PRIOR", "Amount paid in a prior year, for which relief has not been obtained"),
            Edit("AMTRELIEF", "Amount paid after the year"),
            Edit("TOTAMT", "Total Amount claimed").ReadOnly(),
        },
    .panels =
        {
            {kForm12,
             {
                 Form12Note(),
                 Edit("AVC_NET", "AVC Contributions relieved under net pay arrangement"),
                 Edit("AVC_CLA", "Amount of the premium already claimed"),
                 Edit("AVC_PREV", "Amount paid in a prior year for which relief has not been obtained"),
                 Box("PRSA",
                     {
                         Pick("PRSACERT", "Type of certificate", {"PRSA 1", "PRSA 1 (Net Pay)", "PRSA 2 AVC (Net Pay)"})
                             .OrNone(),
                         Edit("PRSA_CLA", "Amount of the premium already claimed"),
                     }),
             }},
        },
    .runsAutoMode = false,
};

class TfrmPensionContributions : public EmploymentForm {
 public:
  TfrmPensionContributions() : EmploymentForm(kContributions, From::IrishPensionable) {}

 protected:
  void FieldsMade() override {
    // The spec is a static object built at program start, so captions that depend on the session's
    // year can only be set here.
    const YearCaptions captions;
    for (const char* column : {"AMTRELIEF", "AMTREL2"}) Relabel(column, captions.paidAfter);
    Relabel("TOTAMT", captions.total);
    Relabel("AVC_NET", QString("AVC Contributions relieved under net pay arrangement in %1").arg(session.CurrentYR1));
    for (const char* column : {"AVC_CLA", "PRSA_CLA"}) Relabel(column, PremiumClaimedBefore(session.CurrentYR1));
  }

  void DefaultAdd(Row& row) override {
    // The base class goes first, so that the empty employment stands whatever it has chosen.
    EmploymentForm::DefaultAdd(row);
    row.Clear("EMPLOY");
    row.Set("COPY", "N");
    row.Set("MIGRANT", false);
    // No field of this form shows DEDUCT_EMP, so a new row gets its value here.
    row.Set("DEDUCT_EMP", false);
  }

  void RowShown(const Row& row) override {
    EmploymentForm::RowShown(row);
    // The field belongs to migrant relief only; Compute sets the amount to 0 when the tick is off,
    // so nothing hidden is stored.
    Show({"AMTREL2"}, row.Logical("MIGRANT"));
  }

  /// The relief depends on the employment: the user picks it.
  void OwnerChanged(Row& row) override { row.Clear("EMPLOY"); }

  // The argument can be ignored because the spec has just one button.
  void Clicked(const QString&) override { OpenPanel(kForm12); }

  // TOTAMT is read-only on the form, so this sum is the only way it is filled here.
  void Totals(Row& row) override { row.Set("TOTAMT", RoundToCents(SumOfPrsaParts(row))); }

  std::optional<Fault> Check(const Row& row) override {
    // An employment is required only with a premium; a row that holds just PRSA amounts passes
    // without one.
    if (row.IsEmpty("EMPLOY") && row.Number("PREM_PAID") > 0) return Fault{"Employment is a Mandatory Field", "EMPLOY"};
    // Relies on TOTAMT being up to date, as it reads the total and not the single PRSA amounts.
    // The fault names no column, since several fields may have led to it.
    if (row.Logical("MIGRANT") && row.Number("TOTAMT") > 0)
      return Fault{"Cannot enter PRSA information for Migrant Member Relief."};
    if (row.IsEmpty("DATEPREM")) return Fault{"Date of Premium is a Mandatory Field", "DATEPREM"};
    return {};
  }

  void Compute(Row& row) override {
    // Sums again, so that the stored total agrees with the amounts whatever was changed last.
    Totals(row);
    if (!row.Logical("MIGRANT")) row.Set("AMTREL2", 0);
    const auto employments = session.TheClientYear().Open("P_SALPEN");
    const bool isSelf = row.Text("SELF") == "Self";
    // Both columns are needed, as client and spouse may have the same employer. A hit also makes
    // that row the current one, which the gross pay below is read from. Without a hit the user is
    // told, and REST_AMT and ACT_AMT keep their old values.
    if (!employments->Rows().Locate({{"EMPLOY", row.Get("EMPLOY")}, {"SELF", isSelf ? "Self" : "Spouse"}}))
      return ShowMessage("Employment record not found.");
    // The percentage goes by the age of the person the row belongs to. With gross pay of 40,000
    // and 20 per cent, REST_AMT becomes 8,000.
    const int percent = PensionReliefPercent(session.CurrentLiaPara, isSelf ? session.ClientAge : session.SpouseAge);
    row.Set("REST_AMT", RoundToCents(CalcPercentage(employments->Current().Number("GROSS"), percent)));
    // The premium is stored as paid, not cut to the limit in REST_AMT.
    row.Set("ACT_AMT", row.Get("PREM_PAID"));
  }
};
static const FormClass<TfrmPensionContributions> kContributionsClass("TfrmPensionContributions");

// Personal Retirement Savings Accounts.

static const EntrySpec kPRSA{
    .caption = "PRSA",
    .table = "PRSA",
    .menuColumn = "PRSA",
    .grid =
        {
            {"SELF", "SELF"},
            {"EMPLOY", "EMPLOY"},
            {"TOTAMT", "TOTAL AMOUNT"},
        },
    .details =
        {
            List("EMPLOY", "Employment :"),
            Edit("PRSAPROV", "Name of PRSA Provider :"),
            Box("Type of Certificate",
                {
                    Tick("PRSA1", "PRSA 1"),
                    Tick("PRSA1NET", "PRSA 1 (Net Pay)"),
                    Tick("PRSA2", "PRSA 2 AVC (Net Pay)"),
                }),
            Edit("PRSADATE", "Date PRSA contributions commenced"),
            Tick("SPECIFIED", "Specified Occupations and Professions"),
        },
    .amounts =
        {
            Edit("AMTDIRECT", "PRSA contributions paid directly by you to a PRSA provider "),
            Edit("AMTDEDUC", "Amount Deducted by your employer from your salary"),
            Edit("AMTCONTRIB", "Amount Contributed by your employer"),
            Edit("AMTRELIEF", "Amount paid after the year"),
            Edit("PRIOR", "Amount paid in a prior year, for which relief has not been obtained"),
            Edit("TOTAMT", "Total Amount claimed"),
        },
};

class TfrmPRSA : public TfrmDataEntry {
 public:
  TfrmPRSA() : TfrmDataEntry(kPRSA) {}

 protected:
  void FieldsMade() override {
    QStringList employers;
    ListScheduleEEmployers(session.TheClientYear(), employers);
    // An employer may be listed more than once, but should be offered once.
    employers.removeDuplicates();
    SetItems("EMPLOY", AsShown(employers));
    const YearCaptions captions;
    Relabel("AMTRELIEF", captions.paidAfter);
    Relabel("TOTAMT", captions.total);
  }

  void AfterInsert(Row& row) override {
    for (const char* tick : {"PRSA1", "PRSA1NET", "PRSA2", "SPECIFIED"}) row.Set(tick, false);
    // The form has no field for PTYPE, yet Check demands one, so a new row must get it here.
    row.Set("PTYPE", "S");
  }

  std::optional<Fault> Check(const Row& row) override {
    // Each tick counts as 1, so the sum tells none from several. PRSA1 together with PRSA2 gives 2
    // and is refused.
    const int certificates = row.Logical("PRSA1") + row.Logical("PRSA1NET") + row.Logical("PRSA2");
    if (certificates == 0) return Fault{"One of \"Type of Certificate\" must be completed.", "PRSA1"};
    if (certificates > 1) return Fault{"Only one of \"Type of Certificate\" can be completed.", "PRSA1"};
    if (row.IsEmpty("PTYPE")) return Fault{"The \"Type\" field must be completed."};
    return {};
  }
};
static const FormClass<TfrmPRSA> kPRSAClass("TfrmPRSA");
