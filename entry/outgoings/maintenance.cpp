/*
 * Provides the forms for maintenance paid and maintenance received, which use different columns of
 * MAR_STAT. The shared base knows the three columns of each person that affect the display, and
 * from them sets captions, hides a tick and marks the menu. The derived classes supply those
 * columns and decide how an unset regulation tick counts. The function Payment builds one person's
 * page from a list of columns in a fixed order.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"
#include "windows/menu_row.h"

using namespace fields;

/// Both persons' payments stand in the one row of the client's status. A payment under the regulations of 1983 is
/// entered gross, any other one net.
class MaintenanceForm : public TFrmDataEntrySingle {
 protected:
  // Holds column names, not values. They must be the same ones that Payment receives at positions
  // 5, 6 and 7, because Show and Relabel find the fields by them.
  struct Person {
    const char* isRegulated;
    const char* isIncome;
    const char* amount;
  };
  MaintenanceForm(const EntrySpec& spec, const QString& what, Person self, Person spouse)
      : TFrmDataEntrySingle(spec), what_(what), persons_{self, spouse} {}

  /// How a tick that was never set counts.
  virtual bool IsRegulated(const QString& tick) const = 0;

  // Replaces the caption given by Payment each time, so it follows the tick. A payment under the
  // regulations reads "Gross Maintenance Paid:" and hides the income tick; any other reads "Net
  // Amount Paid:" and shows it.
  void RowShown(const Row& row) override {
    for (const Person& person : persons_) {
      const bool isGross = IsRegulated(row.Text(person.isRegulated));
      Show({person.isIncome}, !isGross);
      Relabel(person.amount, QString(isGross ? "Gross Maintenance %1:" : "Net Amount %1:").arg(what_));
    }
  }

  // One positive amount, of either person, is enough for the mark. The 0 is written as well, so
  // that the mark goes when both amounts are removed.
  void SetMenuFlag() override {
    const bool isPaid = tbl1.Number(persons_[0].amount) > 0 || tbl1.Number(persons_[1].amount) > 0;
    SetMenuIndicator(spec.menuColumn, isPaid ? 2 : 0);
  }

 private:
  QString what_;
  Person persons_[2];
};

// The text in `who` is both the label and the switch for the wording of the ticks, so a caller for
// payments made must pass exactly "To Whom Paid:". At least eight columns are needed.
static Field Payment(const QString& title, const QString& who, const QStringList& columns) {
  // Payee or payer, relationship, three lines of address, two ticks, amount, and the date of what was paid.
  FieldList fields{
      Edit(columns[0], who),
      Edit(columns[1], "Relationship:"),
      Lines("Address:", columns.mid(2, 3)),
      Tick(columns[5], who == "To Whom Paid:"
                           ? "Tick if these Maintenance Payments are subject to Post '83 Regulation "
                             "or the Taxpayer has opted to be bound by these regulations."
                           : "Subject to Post 1983 Regulations or Taxpayer has opted to be bound by same"),
      Tick(columns[6], who == "To Whom Paid:" ? "Tick if the Maintenance is an application of Income."
                                              : "Maintenance Is An Application Of Income"),
  };
  // The date is optional and comes last in the list, though it is shown before the amount.
  // Maintenance paid passes nine columns and gets the field; maintenance received passes eight and
  // does not.
  if (columns.size() > 8) fields.push_back(Edit(columns[8], "Date Paid:"));
  fields.push_back(Edit(columns[7], "Gross Maintenance Received:"));
  return Box(title, fields);
}

static const EntrySpec kPaid{
    .caption = "Outgoings and Charges - Maintenance Payment Details",
    .table = "MAR_STAT",
    .menuColumn = "MAINTPAY",
    .owner = {.isShown = false},
    .details =
        {
            Pages({
                Payment(
                    "Self", "To Whom Paid:",
                    {"MSNAME", "MSRELAT", "MSADD1", "MSADD2", "MSADD3", "MAINT1", "MAINT2", "MAN_PAID", "MANP_DATE"}),
                Payment("Spouse", "To Whom Paid:",
                        {"MSPNAME", "MSPRELAT", "MSPADD1", "MSPADD2", "MSPADD3", "SPMAINT1", "SPMAINT2", "MANSPPAID",
                         "MANPS_DATE"}),
            }),
        },
};

class TfrmMaintenancePay : public MaintenanceForm {
 public:
  TfrmMaintenancePay()
      : MaintenanceForm(kPaid, "Paid", {"MAINT1", "MAINT2", "MAN_PAID"}, {"SPMAINT1", "SPMAINT2", "MANSPPAID"}) {}

 protected:
  // An empty tick counts as regulated here, so an untouched page asks for the gross amount.
  bool IsRegulated(const QString& tick) const override { return tick != "N"; }
};
static const FormClass<TfrmMaintenancePay> kPaidClass("TfrmMaintenancePay");

static const EntrySpec kReceived{
    .caption = "Case IV - Maintenance Received",
    .table = "MAR_STAT",
    .menuColumn = "MAINTREC",
    .help = 20001,
    .owner = {.isShown = false},
    .details =
        {
            Pages({
                Payment("Self", "Received From:",
                        {"REC_MSNAME", "REC_MSRELA", "REC_MSADD1", "REC_MSADD2", "REC_MSADD3", "REC_MAINT",
                         "REC_MAINT2", "MAN_REC"}),
                Payment("Spouse", "Received From:",
                        {"REC_MSPNAM", "REC_MSPREL", "REC_MSPAD1", "REC_MSPAD2", "REC_MSPAD3", "REC_SPMAI1",
                         "REC_SPMAI2", "MANSPREC"}),
            }),
        },
};

class TfrmMaintenanceRec : public MaintenanceForm {
 public:
  TfrmMaintenanceRec()
      : MaintenanceForm(kReceived, "Received", {"REC_MAINT", "REC_MAINT2", "MAN_REC"},
                        {"REC_SPMAI1", "REC_SPMAI2", "MANSPREC"}) {}

 protected:
  // Only an explicit "Y" counts here, so an empty tick asks for the net amount, the opposite of
  // the form for payments made.
  bool IsRegulated(const QString& tick) const override { return tick == "Y"; }
};
static const FormClass<TfrmMaintenanceRec> kReceivedClass("TfrmMaintenanceRec");
