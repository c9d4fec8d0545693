/*
 * Keeps settings in the registry on Windows and in an ini file elsewhere. Open picks the store and
 * NameOf the name in it, and Read and Write both go through these two, so that what one stores the
 * other finds.
 */
#include "platform/files/usersettings.h"

#include "platform/files/paths.h"

namespace {

#ifdef Q_OS_WIN
QSettings Open(const QString& key) { return QSettings("HKEY_CURRENT_USER\\" + key, QSettings::NativeFormat); }
QString NameOf(const QString&, const QString& name) { return name; }
#else
QSettings Open(const QString&) { return QSettings(Paths::OwnFolder() + "/settings.ini", QSettings::IniFormat); }
QString NameOf(const QString& key, const QString& name) {
  // Key "Software\Orvo" and name "URL" give "software/orvo/url": lower case makes letter case
  // irrelevant, and QSettings parts its groups by slashes.
  return QString(key + '\\' + name).toLower().replace('\\', '/');
}
#endif

}  // namespace

UserSettings::UserSettings(const QString& key) : key_(key.startsWith('\\') ? key.mid(1) : key) {}

QString UserSettings::Read(const QString& name, const QString& otherwise) const {
  return Open(key_).value(NameOf(key_, name), otherwise).toString();
}

bool UserSettings::Write(const QString& name, const QString& value) {
  QSettings settings = Open(key_);
  settings.setValue(NameOf(key_, name), value);
  // Writes now, so that status() can tell of a failure.
  settings.sync();
  return settings.status() == QSettings::NoError;
}
