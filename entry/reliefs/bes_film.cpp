/*
 * Enters BES and film investments, which share the table P_EXPAND and are told apart by CATEG.
 * IsFilm makes that choice for the whole window: a film has its fund type and seed capital locked,
 * may carry a balance of unused relief, and needs an investment date.
 */
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static bool IsFilm(const Row& row) { return row.Text("CATEG").toUpper() == "FILM"; }

static const EntrySpec kSpec{
    .caption = "BES & Film Investment",
    .table = "P_EXPAND",
    .menuColumn = "BES",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"COMPANY", "Company Name"},
            {"CATEG", "Category"},
            {"TYPE", "Fund Type"},
            {"INVDATE", "Investment Date"},
            {"AMOUNT", "Amount"},
        },
    .owner = {.items = {{"Se&lf", "Self"}, {"Sp&ouse", "Spouse"}}},
    .details =
        {
            Choice("CATEG", "&Investment Category:", {{"BES", "BES"}, {"Film Investment", "FILM"}}),
            Choice("TYPE", "Fund T&ype:", {{"Designated Fund", "Designated Fund"}, {"Other", "Other"}}),
            Edit("COMPANY", "Company:"),
        },
    .amounts =
        {
            Edit("INVDATE", "Investment Date:"),
            Edit("AMOUNT", "Amount:"),
            Edit("BAL_RELF", "Balance Of Unused Relief:"),
            Tick("SEEDCAP", "Seed Capital "),
        },
    .onlyFor = {{IsFilm, {"BAL_RELF"}}},
};

class TfrmBESFilmInvestment : public TfrmDataEntry {
 public:
  TfrmBESFilmInvestment() : TfrmDataEntry(kSpec) {}

 protected:
  void DefaultAdd(Row& row) override {
    row.Set("CATEG", "BES");
    row.Set("TYPE", "Designated Fund");
  }

  void RowShown(const Row& row) override {
    Enable({"TYPE", "SEEDCAP"}, !IsFilm(row));
    Show({"BAL_RELF"}, IsFilm(row));
  }

  void Changed(const QString& column, Row& row) override {
    // RowShown locks TYPE for a film, so the Designated Fund that DefaultAdd put there has to be
    // replaced here. Back on BES, Other stays until the user picks again.
    if (column == "CATEG" && IsFilm(row)) row.Set("TYPE", "Other");
  }

  std::optional<Fault> Check(const Row& row) override {
    if (IsFilm(row) && row.IsEmpty("INVDATE")) return Fault{"Investment Date must be Input", "INVDATE"};
    // For a film the unused balance counts towards the minimum: an amount of 100 with a balance of
    // 150 passes, with 149 it doesn't.
    if (row.Number("AMOUNT") + row.Number("BAL_RELF") < 250) return Fault{"Amount must be min of 250", "AMOUNT"};
    return {};
  }
};
static const FormClass<TfrmBESFilmInvestment> kClass("TfrmBESFilmInvestment");
