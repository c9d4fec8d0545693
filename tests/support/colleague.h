#pragma once

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "platform/fail.h"
#include "platform/tables/database.h"
#include "platform/tables/view.h"

/// Another workstation, a process of its own, that has the first row of a table in edit while this object lives.
class Colleague {
 public:
  Colleague(const QString& folder, const QString& table) {
    // It comes by another path, so that it opens the files anew: locks belong to open files.
    for (const QFileInfo& file : QDir(folder).entryInfoList(QDir::Files))
      QFile::link(file.absoluteFilePath(), links_.filePath(file.fileName()));
    int isReady[2];
    if (pipe(isReady) != 0 || (process_ = fork()) < 0) Fail("The other workstation can't be started");
    if (process_ == 0) Work(table, isReady[1]);
    close(isReady[1]);
    char sign = 0;
    const bool hasRow = read(isReady[0], &sign, 1) == 1;
    close(isReady[0]);
    if (!hasRow) Fail("The other workstation couldn't edit " + table);
  }
  ~Colleague() {
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
  }

 private:
  [[noreturn]] void Work(const QString& table, int isReady) const noexcept {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    View rows(Database::At(links_.path()), table);
    rows.Open();
    rows.Edit();
    if (write(isReady, "!", 1) == 1) pause();
    _exit(1);
  }

  QTemporaryDir links_;
  pid_t process_ = 0;
};
