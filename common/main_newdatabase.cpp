// newdatabase FOLDER [--demonstration]: makes a client database, for a new practice or to try the program.
#include <cstdio>

#include "common/demonstration.h"
#include "common/new_database.h"

int main(int count, char** texts) {
  const QCoreApplication application(count, texts);
  QStringList words = application.arguments().mid(1);
  const bool withPractice = words.removeAll(u"--demonstration"_qs) > 0;
  if (words.size() != 1 || words[0].startsWith(u'-')) {
    fputs("Usage: newdatabase FOLDER [--demonstration]\n", stderr);
    return 2;
  }
  try {
    QElapsedTimer timer;
    timer.start();
    CreateDatabase(words[0]);
    if (withPractice) AddDemonstrationPractice(words[0]);
    printf("Database created in %s (%.1f s)\n", qPrintable(words[0]), timer.elapsed() / 1000.0);
  } catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
