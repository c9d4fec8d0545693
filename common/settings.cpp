/*
 * Reads and writes single INI keys by opening the file for each call, so a Setting holds no value
 * of its own besides the default.
 */
#include "common/settings.h"

#include "platform/fail.h"
#include "platform/files/ini.h"

// The file and section pointers are kept, not copied, so they must outlive the setting, as
// literals do.
Setting::Setting(const char* file, const char* section, QAnyStringView key, const QString& initial)
    : file(file), section(section), key(key.toString()), initial(initial) {}

QString Setting::Text() const { return IniFile(file).Read(section, key, initial); }

int Setting::Integer() const {
  bool isNumber = false;
  const int number = Text().toInt(&isNumber);
  // "12a" gives the default; a default that is no number either, such as "", gives 0.
  return isNumber ? number : initial.toInt();
}

bool Setting::Is(const QString& text) const { return Text().compare(text, Qt::CaseInsensitive) == 0; }

void Setting::Write(const QString& value) const {
  if (!IniFile(file).Write(section, key, value)) Fail(u"%1 could not be saved."_s.arg(file));
}

void Setting::WriteIfMissing() const try {
  IniFile settings(file);
  // A key that is present but empty counts as there and isn't overwritten.
  if (!settings.Keys(section).contains(key, Qt::CaseInsensitive)) settings.Write(section, key, initial);
} catch (const std::runtime_error&) {
  // The file can't be read. Whoever needs what it says is told.
}

Setting Settings::SterlingRate(const QString& taxYear) {
  return {kPractice, "STERLING", taxYear, IniFile(":/installation/PT.INI").Read("STERLING", taxYear, "1")};
}
