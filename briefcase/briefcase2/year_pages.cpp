/*
 * Fills the page that counts a practice's clients, years and records, and the page that deletes
 * ticked years for all clients. Prepare must run before each is used; the deleting page keeps the
 * database for its button, while the counting page is done with it.
 */
#include "briefcase/briefcase2/year_pages.h"

#include "briefcase/exchange/old_years.h"
#include "platform/forms/messages.h"

ScanPage::ScanPage() {
  counts_->setReadOnly(true);
  auto* sheet = new QHBoxLayout;
  sheet->addLayout(Titled("Clients in PT Database", {clients_}));
  sheet->addLayout(Titled("Statistics", {counts_}));
  Arrange(sheet);
}

void ScanPage::Prepare(Database& database) {
  clients_->Fill(database);
  const int clients = clients_->topLevelItemCount();
  int years = 0;
  // The children of a client's node are his years.
  for (int client = 0; client < clients; ++client) years += clients_->topLevelItem(client)->childCount();
  QStringList lines{QString("%1 clients with %2 years data.").arg(clients).arg(years), "",
                    "Number of records by year :"};
  for (const auto& [label, rows] : CountYears(database)) lines << QString("  %1: %2").arg(label).arg(rows);
  counts_->setPlainText(lines.join('\n'));
}

DeleteYearsPage::DeleteYearsPage() {
  Arrange(Titled("The years that are ticked will be deleted for all clients.", {years_}),
          Button("bbtnDeleteYears", "Delete Years", [this] { DeleteYearsClick(); }));
}

void DeleteYearsPage::Prepare(std::shared_ptr<Database> database) {
  database_ = std::move(database);
  // Nothing is ticked at first, so each year to be deleted has to be picked.
  years_->Fill(*database_, Qt::Unchecked);
}

void DeleteYearsPage::DeleteYearsClick() {
  // A list without years also ends here, as none ticked then equals all.
  if (years_->AreAllTicked()) return ShowMessage("You cannot delete all years data");
  if (years_->Ticked().isEmpty()) return ShowMessage("You must select at least one year");
  DeleteYears(*database_, years_->Ticked());
  ShowMessage("Done");
}
