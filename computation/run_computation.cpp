/*
 * Runs the tax computation of the selected client from gathering the figures to delivering the
 * printed sheet. Two global objects register the final and the preliminary run at program start,
 * and both end in RunComputation with a different flag.
 */
#include "computation/run_computation.h"

#include "common/session.h"
#include "common/settings.h"
#include "computation/tax_sheet.h"
#include "computation/tax_situation.h"
#include "platform/files/paths.h"
#include "platform/forms/registry.h"
#include "platform/word/deliver.h"

namespace {

/// The main menu starts a run by the name of the document that it writes.
struct Run {
  Run(const char* document, bool preliminary) {
    // The flag is captured by value because the callback runs long after the constructor has
    // returned. It returns null, as the run has no form to show.
    RegisterForm(document, [preliminary]() -> std::unique_ptr<Form> {
      RunComputation(preliminary);
      return nullptr;
    });
  }
};
const Run kFinal("compute.rtf", false);
const Run kPreliminary("precomp.rtf", true);

}  // namespace

QString PathOfSheet(const QString& fileName) {
  const QString folder = Settings::kComputationFolder.Text();
  return Paths::Resolve(folder + (folder.endsWith('\\') ? "" : "\\") + fileName);
}

void RunComputation(bool preliminary) {
  const ClientYear client = session.TheClientYear();
  const TaxSituation situation = GatherTaxSituation(client);
  const TaxComputation tax = ComputeTax(situation);
  const WordDocument sheet = SetFigureSheet(MakeTaxSheet(client, situation, tax, preliminary));
  // Only a final run in a writable session stores results; the sheet is delivered in any case.
  if (!preliminary && !session.DBReadOnly) StoreTaxResults(client, situation, tax);
  DeliverDocument(sheet, PathOfSheet(preliminary ? "precomp.rtf" : "compute.rtf"));
}
