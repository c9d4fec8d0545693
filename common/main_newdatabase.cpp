// Makes a client database, for a new practice or to try the program, and gives the practice its name.
#include <cstdio>

#include "common/demonstration.h"
#include "common/new_database.h"

int main(int count, char** texts) {
  const QCoreApplication application(count, texts);
  QCommandLineParser line;
  line.addOptions({{"demonstration", ""}, {"practice", "", "NAME"}, {"tain", "", "NUMBER"}});
  if (!line.parse(application.arguments()) || line.positionalArguments().size() != 1) {
    fputs("Usage: newdatabase FOLDER [--demonstration] [--practice NAME] [--tain NUMBER]\n", stderr);
    return 2;
  }
  const QString folder = line.positionalArguments().first();
  const auto given = [&](const char* option) {
    return line.isSet(option) ? std::optional(line.value(option)) : std::nullopt;
  };
  const bool namesPractice = given("practice") || given("tain");
  try {
    if (!namesPractice || line.isSet("demonstration") || !HoldsDatabase(folder)) {
      QElapsedTimer timer;
      timer.start();
      CreateDatabase(folder);
      if (line.isSet("demonstration")) AddDemonstrationPractice(folder);
      printf("Database created in %s (%.1f s)\n", qPrintable(folder), timer.elapsed() / 1000.0);
    }
    if (namesPractice) {
      NamePractice(folder, given("practice"), given("tain"));
      puts("The practice's details are saved");
    }
  } catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
