/*
 * Sets up three entry forms: gifts to approved bodies, gifts to designated schools, and gifts and
 * inheritances. Each spec ties the fields to a table, and a FormClass registers the form under its
 * text name. The first two have a subclass for starting values, and the one for schools also
 * checks the amount and date. The third has no rules of its own, so its spec goes straight into
 * PlainDataEntry.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

// G_TYPE and TYPE are separate columns: G_TYPE takes the code D, S or G from the choice, while
// TYPE holds free text and is the one shown in the grid.
static const EntrySpec kApprovedBodies{
    .caption = "Gifts to Approved Bodies",
    .table = "GIFTS",
    .menuColumn = "GIFT2_3RD",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COLLEGE", "College"},
            {"PROJECT", "Project"},
            {"TYPE", "Type of Gift"},
            {"AMOUNT", "Amount Paid"},
            {"DATE_DON", "Date of Donation"},
            {"CERT", "Cert Recvd. (Y/N)"},
        },
    .details =
        {
            Choice("G_TYPE", "Type", {{"Donations", "D"}, {"Sports Body", "S"}, {"S.483 Gift", "G"}}),
            Edit("TYPE", "Approved Body:"),
            Edit("COLLEGE", "Institution:"),
            Edit("PROJECT", "Project Name:"),
        },
    .amounts =
        {
            Edit("AMOUNT", "Amount Paid:"),
            Edit("DATE_DON", "Date of Donation:"),
            Choice("CERT", "Cert Received ?", {{"Yes", "Y"}, {"No", "N"}}),
        },
};

class TfrmGiftsThirdLevelInstit : public TfrmDataEntry {
 public:
  TfrmGiftsThirdLevelInstit() : TfrmDataEntry(kApprovedBodies) {}

 protected:
  // CERT and G_TYPE must be given the stored codes, Y and D, and not the captions "Yes" and
  // "Donations".
  void AfterInsert(Row& row) override {
    row.Set("CERT", "Y");
    row.Set("TYPE", "Other");
    row.Set("G_TYPE", "D");
  }
};
static const FormClass<TfrmGiftsThirdLevelInstit> kApprovedBodiesClass("TfrmGiftsThirdLevelInstit");

static const EntrySpec kSchools{
    .caption = "Gifts To Designated Schools",
    .table = "SCHOOLS",
    .menuColumn = "GIFT_SCH",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"SCHOOL", "School"},
            {"ADDRESS", "Address"},
            {"DATE_DON", "Donation Date"},
            {"AMOUNT", "Donation Amount"},
            {"CERT", "Certificate"},
        },
    .details =
        {
            Edit("SCHOOL", "School Name:"),
            Edit("ADDRESS", "Address:"),
        },
    .amounts =
        {
            Edit("DATE_DON", "Date Of Donation:"),
            Edit("AMOUNT", "Amount:"),
            Tick("CERT", "Certificate On File"),
        },
};

class TfrmGiftsToSchools : public TfrmDataEntry {
 public:
  TfrmGiftsToSchools() : TfrmDataEntry(kSchools) {}

 protected:
  // Unlike a gift to an approved body, a school gift starts without its certificate.
  void DefaultAdd(Row& row) override { row.Set("CERT", "N"); }

  std::optional<Fault> Check(const Row& row) override {
    // Exactly 250 passes and 249.99 doesn't. The figure stands in the message as well, so both
    // must change together. If the date is wrong too, only the amount is reported, as it is tested
    // first.
    if (row.Number("AMOUNT") < 250)
      return Fault{"Minimum Payment Of " + session.CurrentCurrency.CurrencySymbol + "250.00", "AMOUNT"};
    // The empty date is tested before it is compared. 6 April 1998 itself is accepted.
    if (row.IsEmpty("DATE_DON") || row.Date("DATE_DON") < QDate(1998, 4, 6))
      return Fault{"Donation Date Must Be On Or After 06/04/1998", "DATE_DON"};
    return {};
  }
};
static const FormClass<TfrmGiftsToSchools> kSchoolsClass("TfrmGiftsToSchools");

// The type is stored as the text "1" or "2", not as the words shown.
static const EntrySpec kInheritances{
    .caption = "Gifts and Inheirtances",
    .table = "INHEIRT",
    .menuColumn = "INHERIT",
    .grid =
        {
            {"SELF", "Self"},
            {"DESCRIP", "Description"},
            {"TYPE", "Type"},
            {"AMOUNT", "Amount"},
            {"RELATION", "Relationship"},
        },
    .details =
        {
            Edit("DESCRIP", "Description :"),
            Choice("TYPE", "Type", {{"Gift", "1"}, {"Inheritance", "2"}}),
        },
    .amounts =
        {
            Edit("AMOUNT", "Amount :"),
            Edit("RELATION", "Relationship to Disponer :"),
        },
};
// The spec can be a template argument because it is an object with static storage; a local one
// could not.
static const FormClass<PlainDataEntry<kInheritances>> kInheritancesClass("TfrmGiftsandinheritances");
