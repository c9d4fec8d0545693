#include "common/client_tables.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "practice/clients/client_changes.h"
#include "practice/clients/default_rates.h"
#include "practice/clients/package_link.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/password_entry.h"
#include "windows/code_table.h"
#include "windows/menu_row.h"
#include "windows/progress.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Maintain Table of Clients",
    .table = "GENINFO",
    .scope = Scope::Practice,
    .order = "REF_NO",
    .grid =
        {
            {"REF_NO", "Reference No."},
            {"NAME", "Client Surname"},
            {"ADDRESS", "Address 1"},
            {"ADDRESS2", "Address 2"},
            {"ADDRESS3", "Address 3"},
            {"ADDRESS4", "Address 4"},
            {"SEN_INIT", "Senior Initials"},
            {"MAN_INIT", "Manager Initials"},
            {"PART_INIT", "Partner Initials"},
            {"TI_CODE", "Tax Inspector"},
            {"TAXNO", "Tax Number"},
            {"PHONE", "Phone"},
            {"FAX", "Fax"},
            {"EMAIL", "E-Mail"},
            {"CONTACT", "Contact Name"},
            {"SALUTE", "Salutation"},
        },
    .details =
        {
            Edit("REF_NO", "Client Reference No:").ReadOnly(),
            Edit("CHRISTIAN", "First Name:"),
            Edit("SURNAME", "Surname:"),
            Edit("SALUTE", "Salutation:"),
            Edit("CONTACT", "Contact:"),
            Lines("Address:", {"ADDRESS", "ADDRESS2", "ADDRESS3", "ADDRESS4"}),
        },
    .amounts =
        {
            Edit("PHONE", "Telephone:"),
            Edit("FAX", "Facsimile:"),
            Edit("EMAIL", "E-Mail:"),
            Edit("TAXNO", "PPS No:"),
            Pick("TI_CODE", "Tax Area:").Length(30).Named("dbbcTiCode"),
            Pick("PART_INIT", "Partner:").Length(30).Named("dbbcPartInit"),
            Pick("MAN_INIT", "Manager:").Length(30).Named("dbbcManInit"),
            Pick("SEN_INIT", "Senior:").Length(30).Named("dbbcSenInit"),
        },
    .panels = {{.title = "New Client",
                .fields = {Edit("", "Enter New Client Reference No:").Length(8).Upper().Named("editREF_NO")},
                .next = "CHRISTIAN",
                .hasCancel = true}},
};

const SearchSpec kSearch{.orders = {
                             {"Sur&name", "SURNAME", "SURNAME", "editSearchSurname"},
                             {"&Reference No.", "REF_NO", "REF_NO", "editSearchRefNo"},
                         }};

constexpr std::pair<const char*, const char*> kRequired[] = {
    {"CHRISTIAN", "First Name"}, {"SURNAME", "Surname"}, {"TI_CODE", "Tax Area"},
    {"PART_INIT", "Partner"},    {"SEN_INIT", "Senior"}, {"MAN_INIT", "Manager"},
};

/// The practice-management package then adds the clients, and keeps their telephone and fax.
bool IsLinkedToPackage() { return GetWorkstationMode() == 2 || GetWorkstationMode() == 3; }
bool ExchangesWithPackage() { return GetWorkstationMode() == 2; }

class TfrmClientMaintenance : public TfrmMaintenance {
 public:
  TfrmClientMaintenance() : TfrmMaintenance(kSpec, kSearch) {}

  /// For a client whom the package has just added: the details are to be completed, and only OK ends that.
  static void CreateForClient(const QString& refNo) {
    auto* window = static_cast<TfrmClientMaintenance*>(Open(std::make_unique<TfrmClientMaintenance>()));
    if (!window || !window->tbl1.Locate({{"REF_NO", refNo}})) return;
    window->Try([window] {
      window->EditClick();
      window->Find("bbtnCancel")->setEnabled(window->IsReadOnly());
    });
  }

 protected:
  void FieldsMade() override {
    ListCodes();
    Fields().SetReadOnly({"PHONE", "FAX"}, IsLinkedToPackage());
    if (!session.QBDublinMode) return;
    QMenu* rates = AddMenu("&Default Rates");
    AddCommand(rates, "SetDefaultSterlingRate1", "Set Default &Sterling rate", SetDefaultSterlingRate);
    AddCommand(rates, "SetDefaultForeignrates1", "Set Default &Foreign rates",
               [this] { SetDefaultForeignRates(*database); });
    for (QAction* command : rates->actions()) command->setEnabled(!IsReadOnly());
  }

  /// A partner or tax office that was missing may have been added meanwhile.
  void FormActivate() override {
    TfrmMaintenance::FormActivate();
    ListCodes();
  }

  void AddClick() override {
    if (IsLinkedToPackage()) return ShowMessage("Clients must be added from the Practice Management System");
    TfrmMaintenance::AddClick();
    if (!IsAdding()) return;
    Fields().Put("editREF_NO", {});
    OpenPanel("New Client");
  }

  std::optional<Fault> PanelDone(const QString&, Row& client) override {
    const QString refNo = Fields().Held("editREF_NO").Text();
    if (refNo.contains('\'')) return Fault{"Ref No cannot contain Apostrophes", "editREF_NO"};
    if (refNo.isEmpty()) {
      if (!AskYesNo("Cannot enter blank Reference Number. Cancel Add ?")) return Fault{{}, "editREF_NO"};
    } else if (IsRefNoFree(refNo, *database)) {
      client.Set("REF_NO", refNo);
      return {};
    } else {
      ShowMessage("Client already exists");
    }
    bbtnCancelClick();
    return Fault{};
  }

  void AfterEdit(Row& client) override { changes_.SetChanged(client.Text("REF_NO")); }

  std::optional<Fault> Check(const Row& client) override {
    for (const auto& [column, what] : kRequired) {
      if (client.IsEmpty(column)) return Fault{QString(what) + " Cannot be Blank", column};
    }
    return {};
  }

  void Compute(Row& client) override {
    client.Set("NAME", FullName(client));
    if (!IsAdding()) return;
    client.Set("DATE_ADDED", QDate::currentDate());
    if (!session.QBDublinMode) return;
    for (const char* person : {"PART_INIT", "MAN_INIT", "SEN_INIT"}) client.Set(person, ".");
  }

  void Save() override {
    const QString refNo = tbl1.Text("REF_NO");
    // Another workstation may have taken the reference, or cleared the mark, while the details were typed.
    if (IsAdding() && !IsRefNoFree(refNo, *database)) Fail("Client already exists");
    changes_.SetChanged(refNo);
    tbl1.Post();
  }

  void Saved() override {
    const QString refNo = tbl1.Text("REF_NO");
    if (refNo == session.CurrentRefNo) RefreshMenu();  // it shows the name
    if (ExchangesWithPackage() && changes_.IsChanged(refNo) && UpdateClientOnServer(refNo, *database))
      changes_.ClearChanged(refNo);
  }

  /// Not the frame's, which bars the menus: the client's other windows have to close.
  void DeleteClick() override {
    if (IsReadOnly() || !CanDelete()) return;
    const QString refNo = tbl1.Text("REF_NO");
    if (session.QBDublinMode && !LogInAgain("USERMAINTENANCE")) return;
    ShowFields();
    if (AskYesNo("Are you sure you want to delete this record ?")) Try([&] { DeleteClient(refNo); });
    tbl1.Refresh();
    ShowSummary();
  }

 private:
  void ListCodes() {
    SetItems("TI_CODE", CodeItems(*database, "TAXINSP", "TI_CODE", "TI_LOCN"));
    SetItems("PART_INIT", CodeItems(*database, "PARTNER", "PART_INIT", "PART_NAME"));
    SetItems("MAN_INIT", CodeItems(*database, "MANAGER", "MAN_INIT", "MAN_NAME"));
    SetItems("SEN_INIT", CodeItems(*database, "SENIOR", "SEN_INIT", "SEN_NAME"));
  }

  void DeleteClient(const QString& refNo) {
    // Windows write when they close, so they do that while the client is still there.
    const bool isSelected = !refNo.isEmpty() && refNo == session.CurrentRefNo;
    if (isSelected && !CloseClientWindows(this)) return;
    {
      TFrmProgress progress(int(ClientTables(*database).size()));
      DeleteClientData(*database, refNo, [&] { progress.Step(); });
    }
    if (isSelected) {
      CloseClient();
      RefreshMenu();
    }
    ShowMessage("Completed");
    try {
      if (ExchangesWithPackage()) DeleteClientOnServer(*database, refNo);
    } catch (const std::exception&) {
      // The client is gone here; the package's copy is the package's to keep or delete.
    }
  }

  TClientChanges changes_{database};
};
const FormClass<TfrmClientMaintenance> kClass("TfrmClientMaintenance");

const bool kIsKnownToShell = [] {
  ThePracticePackage() = {
      .SyncClient = [](bool add, QString& refNo) { return SyncClient(add, *DatabaseAt(session.DBConnectStr), refNo); },
      .OpenClientMaintenance = TfrmClientMaintenance::CreateForClient,
  };
  return true;
}();

}  // namespace
