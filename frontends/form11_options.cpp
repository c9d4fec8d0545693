/*
 * Builds the option fields that the Form 11 dialogs share and carries their choices to and from
 * the settings. One table pairs each stored text with the choice it stands for, and reading and
 * writing both walk it, so a new option needs one row and not two pieces of code. Callers name the
 * fields they have; rows for other fields are passed over.
 */
#include "frontends/form11_options.h"

#include "common/settings.h"

using namespace fields;

namespace {

/// An option that PT.INI [FORM11] keeps. One text stands for one choice, anything else for the other.
struct Default {
  const Setting& setting;
  const char* field;
  struct {
    const char* stored;
    const char* choice;
  } one, other;
};
// Reading turns the stored text into capitals first, so the text of the first pair must be in
// capitals to match. That of the second pair is compared for RGFormat only, which is why
// "Forwards" can be in mixed case.
const Default kDefaults[] = {
    {Settings::kDirection, "rgrpForwardsBackwards", {"BACKWARDS", "Backwards"}, {"Forwards", "Forwards"}},
    {Settings::kSubmittingComputation, "rgrpSubmittingComputation", {"YES", "Yes"}, {"NO", "No"}},
    {Settings::kReturnAddress, "rgrpReturnAddress", {"PRACTICE", "Practice"}, {"CLIENT", "Client's"}},
    {Settings::kExpressionOfDoubt, "rgrpExpreOfDoubt", {"YES", "Yes"}, {"NO", "No"}},
    {Settings::kToCollectorGeneral, "RGTaxInspec", {"YES", "Collector General"}, {"NO", "Local"}},
    {Settings::kPreprintedForms, "RGFormat", {"YES", "Pre-printed Forms"}, {"NO", "MS Word Forms"}},
};

}  // namespace

// The ampersand only marks the shortcut key; the choice is asked for and set as "Yes" or "No".
Field ComputationChoice(const QString& caption) {
  return Choice("", caption, {"&Yes", "&No"}).Named("rgrpSubmittingComputation");
}
Field DoubtChoice() { return Choice("", "Including Expression of Doubt ?", {"Yes", "N&o"}).Named("rgrpExpreOfDoubt"); }
Field DirectionChoice() {
  return Choice("", "Print forwards or backwards", {"Forwar&ds", "&Backwards"}).Named("rgrpForwardsBackwards");
}

void ReadForm11Defaults(FieldSet& options, const QStringList& names) {
  for (const Default& option : kDefaults) {
    if (!names.contains(option.field)) continue;
    const QString stored = option.setting.Text().toUpper();
    // "ALWAYS" selects "Yes" and disables the field, and WriteForm11Defaults knows it later by
    // that disabled state. The QString makes this a comparison of text; two plain char pointers
    // would compare addresses.
    const bool isAlways = option.field == QString("rgrpSubmittingComputation") && stored == "ALWAYS";
    if (isAlways) options.Enable({option.field}, false);
    // An unknown or empty text gives the second choice, so "MAYBE" reads as "No". RGFormat is the
    // exception: with neither "YES" nor "NO" stored, the field stays as it was.
    if (stored == option.one.stored || isAlways)
      options.Put(option.field, option.one.choice);
    else if (option.field != QString("RGFormat") || stored == option.other.stored)
      options.Put(option.field, option.other.choice);
  }
}

void WriteForm11Defaults(const FieldSet& options, const QStringList& names) {
  for (const Default& option : kDefaults) {
    // An empty choice means that the caller did not name the field or that nothing is chosen. It
    // is tested before Control is asked, so a field that was not named is not looked up.
    const QString choice = names.contains(option.field) ? options.Held(option.field).Text() : QString();
    // "ALWAYS" is the practice's rule; it bars the choice and stays.
    if (choice.isEmpty() || !options.Control(option.field)->isEnabled()) continue;
    option.setting.Write(choice == option.one.choice ? option.one.stored : option.other.stored);
  }
}
