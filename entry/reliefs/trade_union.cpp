/*
 * Describes the window for trade union subscriptions and registers it, with two additions to the
 * base window: new rows get definite ticks, and one label names the end of the selected tax year.
 */
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry.h"

using namespace fields;

static const EntrySpec kTradeUnion{
    .caption = "Trade Union Subscription",
    .table = "TRADEU",
    .menuColumn = "TRADEU",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TUNION", "Trade Union"},
            {"ENDEDCURR", "Subscription"},
            {"ENDED2001", "2001 Subscriptions"},
        },
    .details =
        {
            Edit("TUNION", "Trade Union"),
        },
    .amounts =
        {
            Edit("ENDEDCURR", "Trade Union Subscriptions paid in the period ended"),
            Edit("ENDED2001", "Trade Union Subscriptions paid in the period ended 31/12/2001").Until(2002),
            Tick("RELIEF", "Tax relief claimed at source"),
            Tick("CERT", "Certificate On File"),
        },
    .runsAutoMode = false,
};

class TfrmTradeUnionSubscription : public TfrmDataEntry {
 public:
  TfrmTradeUnionSubscription() : TfrmDataEntry(kTradeUnion) {}

 protected:
  // Both ticks start as false, so a new row holds a definite answer even if the user never touches
  // them.
  void AfterInsert(Row& row) override {
    row.Set("RELIEF", false);
    row.Set("CERT", false);
  }

  void FieldsMade() override {
    // The description above is a constant built at program start, before a tax year is selected,
    // so the date can only be added once the fields exist. The column name must match the one in
    // the description.
    Relabel("ENDEDCURR", "Trade Union Subscriptions paid in the period ended " + session.TaxYearEndText);
  }
};
static const FormClass<TfrmTradeUnionSubscription> kTradeUnionClass("TfrmTradeUnionSubscription");
