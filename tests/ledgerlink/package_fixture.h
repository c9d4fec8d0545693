/*
 * Sets up a small accounts package in a temporary folder, with a list of clients, a list of their
 * periods and the books of one client, and gives tests the means to change and import it. Books
 * holds the ledger, and the mapping in the client's database says which ledger code feeds which
 * figure. Tests fill both, open the link, select a node of its tree and import, then read the
 * result back as text.
 */
#pragma once

#include "common/settings.h"
#include "platform/tables/sql.h"
#include "tests/support/window_fixture.h"

/// A practice with the accounts production package, which has the books of one client to the end of 2004.
struct PackageFixture : WindowFixture {
  QTemporaryDir package;
  // Needs the package's folder, so it has to be declared after it.
  const QString books = package.filePath("M2004");
  const QString business = "Day's Kitchens & Joinery";  // the package's name, as a trade holds it
  const QDate end{2004, 12, 31};

  PackageFixture() {
    Add("MENU", {});
    OpenMenuRow(refNo, taxYear);
    Settings::kAccountsFolder.Write(package.path());
    MakeLists("ADS", "AClient");
    Lists()->Append("AClient", {{"CD", "M001"}, {"NAME", business + " Ltd"}, {"ADDR1", "14 Harbour Lane"}});
    AddPeriod("ADS", "M001", 2004, books);
    // The folder must exist before tables are created in it.
    QDir().mkdir(books);
    Books()->Create("anomcd", {{"CD", 'C', 12}, {"DESCRIP", 'C', 40}, {"DB", 'N', 18, 2}, {"CR", 'N', 18, 2}});
    Books()->Create("anomgp", {{"CD", 'C', 12}, {"DESCRIP", 'C', 40}, {"BAL", 'N', 14, 2}});
    Books()->Create("ANOMDF", {{"GP", 'C', 12}, {"CD", 'C', 12}});
  }

  std::shared_ptr<Database> Lists() const { return Database::At(package.path()); }
  std::shared_ptr<Database> Books() const { return Database::At(books); }
  void MakeLists(const char* datasets, const char* clients) {
    Lists()->Create(datasets, {{"CD", 'C', 10}, {"STDATE", 'D', 8}, {"ENDDATE", 'D', 8}, {"PATH", 'C', 99}});
    Lists()->Create(clients,
                    {{"CD", 'C', 10}, {"NAME", 'C', 60}, {"ADDR1", 'C', 50}, {"ADDR2", 'C', 50}, {"ADDR3", 'C', 50}});
  }
  void AddPeriod(const char* table, const char* code, int year, const QString& path) {
    Lists()->Append(table,
                    {{"CD", code}, {"STDATE", QDate(year, 1, 1)}, {"ENDDATE", QDate(year, 12, 31)}, {"PATH", path}});
  }
  /// Sets a code's balance; a credit is negative.
  void Book(const char* code, double balance, const char* description = "") {
    Execute(*Books(), "delete from anomcd where CD = ?", {code});
    Books()->Append("anomcd", {{"CD", code},
                               {"DESCRIP", description},
                               {"DB", 10 + std::max(balance, 0.0)},
                               {"CR", 10 - std::min(balance, 0.0)}});
  }
  QString ItemOf(const char* column) {
    return SelectValue(*database, "select CD from ACCEXTRA where FLDNAME = ?", {column}).Text();
  }
  // Adds a code and leaves earlier ones, so a figure can be fed by several. The figure's column is
  // first turned into its item code.
  void Map(const char* column, const char* code) {
    database->Append("APMAP", Row{{"EXTRACTCD", ItemOf(column)}, {"NOMINALCD", code}});
  }
  // Name, code and year end are set last and override what is passed in; other columns are kept.
  void AddBusiness(Row trade = {}) {
    for (const auto& [column, value] :
         {std::pair<const char*, Value>("COMP_NAM", business), {"COMP_REF", "M001"}, {"YEAR_END", end}}) {
      trade.Set(column, value);
    }
    Add("TRADE", trade);
    session.SelectBusiness(business);
  }

  /// As the main menu does.
  void OpenLink() {
    if (window) Close();
    OpenForm("LEDGERLINK.DLL");
    // The link's window is recognised by its tree, among the visible windows. When none is found,
    // the messages shown meanwhile tell why.
    for (QWidget* one : QApplication::topLevelWidgets()) {
      if (one->isVisible() && one->findChild<QWidget*>("TVTrades")) window = qobject_cast<Form*>(one);
    }
    if (!window) throw std::runtime_error("The link didn't open: " + messages.Take().join(' ').toStdString());
  }
  /// Answers the page that is shown afterwards.
  QString TurnTo(const char* page) {
    auto* pages = window->Find<QTabWidget>("PageControl1");
    pages->setCurrentWidget(window->Find(page));
    return pages->currentWidget()->objectName();
  }
  /// Selects the first node with this text.
  QTreeWidgetItem* GoTo(const char* treeName, const QString& text) {
    auto* tree = window->Find<QTreeWidget>(treeName);
    // Without a match the selection is cleared and the answer is null, which tests use to see that
    // a client isn't listed.
    tree->setCurrentItem(tree->findItems(text, Qt::MatchRecursive).value(0));
    return tree->currentItem();
  }
  /// What the user is told.
  QString ImportPeriod(const char* periodEnd = "31/12/2004") {
    // Takes the first node with this date, so with several clients it may be another's period.
    GoTo("TVTrades", periodEnd);
    Click("SpeedButton1");
    return messages.Take().join('|');
  }
  /// Columns of every row of the client's year: "a,b;c,d".
  QString Held(const char* table, const QString& columns) {
    // Without rows the answer is empty, which tests use to show that nothing was written.
    QStringList rows;
    for (const Row& row : RowsOf(table)) {
      QStringList values;
      for (const QString& column : columns.split(' ')) values << row.Text(column);
      rows << values.join(',');
    }
    return rows.join(';');
  }
};
