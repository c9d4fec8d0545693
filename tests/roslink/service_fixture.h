#pragma once

#include "common/settings.h"
#include "platform/files/usersettings.h"
#include "tests/roslink/test_service.h"
#include "tests/support/window_fixture.h"

/// A practice whose ROS server is the test's own.
struct ServiceFixture : WindowFixture {
  TestService service;

  ServiceFixture() {
    Settings::kRosServer.Write(service.Host());
    SetOwn("", "IsTest", "1");
  }

  /// A setting of the person at this workstation.
  static void SetOwn(const QString& subKey, const QString& name, const QString& value) {
    UserSettings(R"(\Software\Orvo\IrishPersonalTax\WebServices)" + subKey).Write(name, value);
  }
  /// "none" when there is no such file.
  static QString TextOf(const QString& name) {
    QFile file(Paths::Resolve(name));
    return file.open(QFile::ReadOnly) ? QString::fromUtf8(file.readAll()) : "none";
  }
};
