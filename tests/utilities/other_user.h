/*
 * Runs the main program as a second user, so that a test can meet a client that is in use. The
 * constructor returns once the client counts as in use or 20 seconds have passed; the destructor
 * kills the program.
 */
#pragma once

#include <QtTest/QTest>

#include "common/client_log.h"

/// Mary, who has a client open in the main program while this object lives.
struct OtherUser {
  OtherUser(const QString& folder, const QString& refNo, const QString& taxYear) {
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("XDG_RUNTIME_DIR", runtime.path());
    environment.insert("USER", "mary");
    program.setProcessEnvironment(environment);
    program.start(QCoreApplication::applicationDirPath() + "/kestra2000", {"FALSE", refNo, taxYear});
    isIn = QTest::qWaitFor([&] { return TClientLog::IsInUse(refNo, folder); }, 20'000);
  }
  ~OtherUser() {
    program.kill();
    program.waitForFinished();
  }

  // Declared before the process, so it is destroyed after it.
  QTemporaryDir runtime;
  QProcess program;
  // False after a timeout, so tests should check it first.
  bool isIn = false;
};
