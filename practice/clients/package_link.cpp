/*
 * Exchanges a client's name, address and contact details between GENINFO and the
 * practice-management package. Connect makes a fresh PackageClient for an exchange through the
 * function that InstalledPackage holds; the values of the row are then copied into it and the
 * package is called on it. SyncClient also writes the reconciled values back, together with the
 * version number that TClientChanges keeps. A client that the package wants added gets its row in
 * GENINFO first, under a reference the user types, and loses it again if the package refuses.
 */
#include "practice/clients/package_link.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/tables/sql.h"
#include "platform/tables/view.h"
#include "practice/clients/client_changes.h"

namespace {

// The position in this list pairs a column with an element of PackageClient::address, in both
// directions. Changing the order would move the lines about in one of the two copies.
constexpr std::array kAddress{"ADDRESS", "ADDRESS2", "ADDRESS3", "ADDRESS4"};

std::unique_ptr<PackageClient> Connect(Database& database, const QString& refNo) {
  // Calling an empty std::function throws bad_function_call, so the test comes first and gives the
  // user a message that means something.
  if (!InstalledPackage()) Fail("The practice-management package is not installed on this workstation.");
  // The first pair of brackets fetches the function, the second calls it.
  std::unique_ptr<PackageClient> link = InstalledPackage()();
  link->dataSource = SelectValue(database, "SELECT DSID FROM PRACTICE").Integer();
  link->refNo = refNo;
  return link;
}

std::unique_ptr<View> OpenClient(Database& database, const QString& refNo) {
  auto client = std::make_unique<View>(database.shared_from_this(), "GENINFO");
  client->Restrict({{"REF_NO", refNo}});
  client->Open();
  return client;
}

void PushClientToServer(const QString& refNo, Database& database, PackageClient& link) {
  const Row client = OpenClient(database, refNo)->Current();
  link.refNo = refNo;
  link.version = TClientChanges(database.shared_from_this()).GetVersion(refNo);
  for (size_t i = 0; i < kAddress.size(); ++i) link.address[i] = client.Text(kAddress[i]);
  link.email = client.Text("EMAIL");
  link.salutation = client.Text("SALUTE");
  link.firstName = client.Text("CHRISTIAN");
  link.surname = client.Text("SURNAME");
}

// Each part is trimmed before they are joined: "01 ", " 234" and "5678" become "01 234 5678".
QString WholeNumber(const std::array<QString, 3>& parts) {
  return parts[0].trimmed() + ' ' + parts[1].trimmed() + ' ' + parts[2].trimmed();
}

void PullClientFromServer(const QString& refNo, Database& database, const PackageClient& link) {
  database.Together([&] {
    // The version is stored in the same Together as the values it belongs to, so that neither is
    // recorded without the other.
    TClientChanges(database.shared_from_this()).SetVersion(refNo, link.version);
    const std::unique_ptr<View> client = OpenClient(database, refNo);
    client->Edit();
    for (size_t i = 0; i < kAddress.size(); ++i) client->Set(kAddress[i], link.address[i]);
    client->Set("PHONE", WholeNumber(link.phone));
    client->Set("FAX", WholeNumber(link.fax));
    client->Set("EMAIL", link.email);
    client->Set("SALUTE", link.salutation);
    client->Set("CHRISTIAN", link.firstName);
    client->Set("SURNAME", link.surname);
    // NAME is derived from CHRISTIAN and SURNAME, so this has to follow the two lines that set
    // them.
    client->Set("NAME", FullName(client->Current()));
    client->Post();
  });
}

bool IsValidRefCode(const QString& text) {
  // Without the anchoring a part of the text would be enough, and "AB-1" would pass on its "AB".
  // As it stands "AB12" passes, while an empty text and one of nine letters fail.
  static const QRegularExpression kCode(QRegularExpression::anchoredPattern("[A-Za-z0-9]{1,8}"));
  return kCode.match(text).hasMatch();
}

/// Adds a client who has nothing but a reference, unless that is taken.
bool TakeReference(const QString& refNo, Database& database) {
  bool isFree = false;
  database.Together([&] {
    // The answer is worth something only as long as nobody else adds the same reference before the
    // Append, which is why both are in one Together.
    isFree = IsRefNoFree(refNo, database);
    if (isFree) database.Append("GENINFO", Row{{"REF_NO", refNo}, {"DATE_ADDED", QDate::currentDate()}});
  });
  return isFree;
}

/// Answers the new client's reference; "" when the user gave up.
QString AddClientToServer(const QString& key, Database& database) {
  const std::unique_ptr<PackageClient> link = Connect(database, {});
  // A refused reference leads back to the question; cancelling gives no value, which ends the
  // loop.
  while (const std::optional<QString> refNo = AskText("Add Client To Nimbra Box", "Ref No.")) {
    if (!IsValidRefCode(*refNo)) {
      ShowMessage(
          "The reference code you entered is not valid. Reference code must be 8 characters or less and only include "
          "alphanumeric characters.");
    } else if (!TakeReference(*refNo, database)) {
      ShowMessage("The reference code you entered is already in use. Please select another reference code.");
    } else {
      try {
        link->refNo = *refNo;
        link->key = key;
        link->Add();
        return *refNo;
      } catch (const std::exception&) {
        // TakeReference has already put the row on file. Left there, it would keep the reference
        // taken by a client that the package didn't add.
        OpenClient(database, *refNo)->Delete();
        throw;
      }
    }
  }
  return {};
}

}  // namespace

std::function<std::unique_ptr<PackageClient>()>& InstalledPackage() {
  // A static inside the function exists from the first call on, so that the initialiser of another
  // file can already assign to it.
  static std::function<std::unique_ptr<PackageClient>()> make;
  return make;
}

bool SyncClient(bool add, Database& database, QString& refNo) {
  const std::unique_ptr<PackageClient> link = Connect(database, {});
  // On the way in refNo is the package's key, on the way out the chosen reference. Giving up makes
  // it empty, and the next line answers false.
  if (add && !refNo.isEmpty()) refNo = AddClientToServer(refNo, database);
  if (refNo.isEmpty()) return false;
  // Who only reads sees the client as it is on file; that one isn't on file is said by whoever opens it.
  if (Database::IsReadOnly() || !OpenClient(database, refNo)->HasRows()) return true;
  PushClientToServer(refNo, database, *link);
  // Where this file exists, neither Synchronise nor the writing back takes place, and the client
  // counts as exchanged all the same.
  if (!QFile::exists(Paths::Resolve("c:\\debugsql"))) {
    link->Synchronise();
    PullClientFromServer(refNo, database, *link);
  }
  // This comes last, so that an exception from the exchange leaves the client marked as changed.
  TClientChanges(database.shared_from_this()).ClearChanged(refNo);
  return true;
}

bool UpdateClientOnServer(const QString& refNo, Database& database) {
  if (!InstalledPackage()) return false;
  const std::unique_ptr<PackageClient> link = Connect(database, refNo);
  link->Synchronise();
  // Coming after Synchronise, this puts the values on file over the reconciled ones, so that Store
  // sends what GENINFO holds.
  PushClientToServer(refNo, database, *link);
  if (!link->Store()) return false;
  // A version of 0, with which a PackageClient starts, doesn't replace the one on file.
  if (link->version > 0) TClientChanges(database.shared_from_this()).SetVersion(refNo, link->version);
  return true;
}

bool DeleteClientOnServer(Database& database, const QString& refNo) {
  const std::unique_ptr<PackageClient> link = Connect(database, refNo);
  link->key = refNo;
  return link->Remove();
}

bool IsRefNoFree(const QString& refNo, Database& database) {
  // The comparison is made here and not in the query, because a reference on file may carry blanks
  // or differ in case: "ab12 " on file means that "AB12" is taken.
  const std::unique_ptr<RowSet> clients = Select(database, "SELECT REF_NO FROM GENINFO");
  for (; !clients->Eof(); clients->Next()) {
    if (clients->Text("REF_NO").trimmed().compare(refNo, Qt::CaseInsensitive) == 0) return false;
  }
  return true;
}

QString FullName(const Row& client) {
  return client.Text("CHRISTIAN").trimmed() + ' ' + client.Text("SURNAME").trimmed();
}
