/*
 * Maintains the exchange rates in P_REST, one for each client, year and country. The two specs
 * describe the fields and searches to TfrmMaintenance, and the class adds the list of clients, a
 * view of the selected client alone and the checks. Rows of foreign income find their rate by the
 * same three columns, so these are locked on a stored rate, and a rate in use cannot be deleted.
 * Saving a rate can also renew allowances that depend on it.
 */
#include "common/session.h"
#include "common/tax_years.h"
#include "entry/paye_abroad.h"
#include "facts/abroad.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "windows/code_table.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Maintain Table of Currencies",
    .table = "P_REST",
    .scope = Scope::Practice,
    .order = "REF_NO",
    .grid =
        {
            {"REF_NO", "Client"},
            {"YEAR", "Year"},
            {"COUNTRY", "Country"},
            {"CURRENCY", "Currency"},
            {"EXCHANGE", "Exchange"},
        },
    .details =
        {
            Pick("REF_NO", "Client:").Length(30).Named("dblcClients"),
            Pick("YEAR", "Year:").Named("dbcbYear"),
            Edit("COUNTRY", "Country:").Upper().Named("dbedCountry"),
            Edit("CURRENCY", "Currency:").Named("dbedCurrency"),
            Line("Exchange Rate:", {Edit("EXCHANGE").Named("dbedExchange"), Note("Foreign amounts are divided by it")}),
        },
};

QStringList TaxYears() { return ListTaxYears(session.DBConnectStr); }

const SearchSpec kSearch{.orders = {
                             {"&Client", "REF_NO", "REF_NO", "editSearchClient"},
                             {"&Year", "YEARCOUNTR", "YEAR", "cboxSearchYear", TaxYears},
                             {"C&ountry", "COUNTYEAR", "COUNTRY", "editSearchCountry"},
                         }};

class TfrmCurrencyTable : public TfrmMaintenance {
 public:
  TfrmCurrencyTable() : TfrmMaintenance(kSpec, kSearch) {}

 protected:
  void FieldsMade() override {
    SetItems("YEAR", AsShown(TaxYears()));
    ListClients();
    auto* view = new ChoiceBox;
    view->setObjectName("rgView");
    view->SetItems({{"&All Clients", false}, {"&Selected Client", true}});
    view->Choose(false);
    AddToSearchBar("View:", view);
    // The filter is set once and then switched on or off by the view. It reads the session's
    // client each time it tests a row, so it follows a later change of client.
    tbl1.SetFilter([](const Row& rate) { return rate.Text("REF_NO") == session.CurrentRefNo; });
    connect(view, &ChoiceBox::Changed, this, [this, view] { tbl1.SetFiltered(view->Chosen().Logical()); });
  }

  void DefaultAdd(Row& rate) override {
    // Filled again for each new rate, so that a client added since the window opened can be
    // picked.
    ListClients();
    rate.Set("REF_NO", session.CurrentRefNo);
    rate.Set("YEAR", session.CurrentTaxYear);
  }

  void RowShown(const Row&) override {
    // True while a stored rate is being changed, and not while a new one is added.
    const bool isEdited = tbl1.IsChanging() && !IsAdding();
    // In the view of the selected client a new rate must be his, or the filter would hide it once
    // saved.
    const bool isOfSelected = IsAdding() && tbl1.IsFiltered() && !session.CurrentRefNo.isEmpty();
    Fields().SetReadOnly({"YEAR", "COUNTRY", "CURRENCY"}, isEdited);
    Fields().SetReadOnly({"REF_NO"}, isEdited || isOfSelected);
  }

  std::optional<Fault> Check(const Row& rate) override {
    if (rate.IsEmpty("REF_NO")) return Fault{"Client cannot be blank", "REF_NO"};
    if (rate.IsEmpty("YEAR")) return Fault{"Year cannot be blank", "YEAR"};
    if (rate.IsEmpty("COUNTRY")) return Fault{"Country cannot be blank", "COUNTRY"};
    // Asked only when adding, since a stored rate would find its own row and be refused as a
    // duplicate.
    if (IsAdding() && HasRowOfRate("P_REST")) {
      tbl1.Buffer().Clear("COUNTRY");
      return Fault{"Country already exists for this year", "COUNTRY"};
    }
    if (rate.IsEmpty("CURRENCY")) return Fault{"Currency cannot be blank", "CURRENCY"};
    // Judged as rounded to four decimals: 0.00004 becomes 0 and is refused, while 0.00006 becomes
    // 0.0001 and passes.
    const double stored = RoundHalfUp(rate.Number("EXCHANGE"), 4);
    // The test for a blank field keeps this message for a zero that was typed in. A negative rate
    // goes on to the next line.
    if (stored == 0 && !rate.IsEmpty("EXCHANGE")) return Fault{"Exchange rate cannot be 0.00", "EXCHANGE"};
    if (stored <= 0) return Fault{"Exchange Rate must be greater than zero", "EXCHANGE"};
    return {};
  }

  /// With the PAYE credit on pay from there, which is on file and goes by the rate.
  void Save() override {
    // Posted first, so that the new rate is on file when the allowances are worked out.
    tbl1.Post();
    const bool isOfSelected =
        tbl1.Text("REF_NO") == session.CurrentRefNo && tbl1.Text("YEAR") == session.CurrentTaxYear;
    // StoreForeignPayeAllowances is given no client or year, so it is called only for a rate of
    // the session's own client and year, and only if there is foreign pay from that country.
    if (isOfSelected && HasRowOfRate("P_OC_EMP")) StoreForeignPayeAllowances();
  }

  bool CanDelete() override {
    if (!TfrmMaintenance::CanDelete()) return false;
    // One row in one table is enough to keep the rate; the search stops at the first table that
    // has it.
    const bool isUsed =
        std::ranges::any_of(foreign_income::kAll, [this](const auto& kind) { return HasRowOfRate(kind.table); }) ||
        HasRowOfRate("FOREXEMT");
    if (isUsed) ShowMessage("This record is referred too elsewhere");
    return !isUsed;
  }

 private:
  void ListClients() { SetItems("REF_NO", CodeItems(*database, "GENINFO", "REF_NO", "NAME")); }

  /// Whether a table has a row of the current rate's client, year and country.
  bool HasRowOfRate(const QString& table) const {
    // A view of its own, so looking things up does not move tbl1 from the current rate.
    View rows(database, table);
    rows.Restrict({{"REF_NO", tbl1.Get("REF_NO")}, {"YEAR", tbl1.Get("YEAR")}, {"COUNTRY", tbl1.Get("COUNTRY")}});
    rows.Open();
    return rows.HasRows();
  }
};
const FormClass<TfrmCurrencyTable> kClass("TfrmCurrencyTable");

}  // namespace
