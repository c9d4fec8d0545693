// Makes a client database, for a new practice or to try the program, and gives the practice its name.
//   newdatabase FOLDER [--demonstration]              the tables, where there are none
//   newdatabase FOLDER --practice NAME --tain NUMBER  names the practice, a new one or the one that is there
//   newdatabase FOLDER --whole ...                    a new practice with all that lies beside its tables
//   newdatabase FOLDER --complete                     what the practice there lacks of that; 3 when it can't be given
#include <cstdio>

#include "common/demonstration.h"
#include "common/installation.h"
#include "common/new_database.h"
#include "common/settings.h"
#include "platform/files/paths.h"

namespace {

int Complete() {
  try {
    if (const QString tables = Paths::Resolve(Settings::kDatabaseFolder.Text()); !HoldsDatabase(tables)) {
      fprintf(stderr, "There is no practice in %s. Is the name right, and is its drive connected?\n",
              qPrintable(tables));
      return 1;
    }
    CompleteInstallation(QCoreApplication::applicationDirPath());
  } catch (const std::exception& error) {
    fprintf(stderr, "Templates and help may be missing or out of date.\n%s\n", error.what());
    return 3;
  }
  return 0;
}

void Make(const QString& folder, const QCommandLineParser& line) {
  const auto given = [&](const char* option) {
    return line.isSet(option) ? std::optional(line.value(option)) : std::nullopt;
  };
  const bool namesPractice = given("practice") || given("tain");
  if (!namesPractice || line.isSet("demonstration") || line.isSet("whole") || !HoldsDatabase(folder)) {
    CheckPracticeName(given("practice"), given("tain"));
    CreateDatabase(folder);
    if (line.isSet("demonstration")) AddDemonstrationPractice(folder);
    if (line.isSet("whole")) CompleteInstallation(QCoreApplication::applicationDirPath());
    printf("Database created in %s\n", qPrintable(folder));
  }
  if (namesPractice) {
    NamePractice(folder, given("practice"), given("tain"));
    puts("The practice's details are saved");
  }
}

}  // namespace

int main(int count, char** texts) {
  const QCoreApplication application(count, texts);
  QCommandLineParser line;
  line.addOptions(
      {{"demonstration", ""}, {"whole", ""}, {"complete", ""}, {"practice", "", "NAME"}, {"tain", "", "NUMBER"}});
  if (!line.parse(application.arguments()) || line.positionalArguments().size() != 1) {
    fputs("Usage: newdatabase FOLDER [--whole | --complete] [--demonstration] [--practice NAME] [--tain NUMBER]\n",
          stderr);
    return 2;
  }
  Paths::SetProgramFolder(line.positionalArguments().first());
  if (line.isSet("complete")) return Complete();
  try {
    Make(Paths::ProgramFolder(), line);
  } catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
