#pragma once

/// Settings of the person at this workstation, under the names they have in the Windows registry:
/// UserSettings("\\Software\\Orvo\\IrishPersonalTax\\WebServices").Read("URL"). Letter case never counts.
class UserSettings {
 public:
  explicit UserSettings(const QString& key);
  QString Read(const QString& name, const QString& otherwise = {}) const;
  /// False when it could not be stored.
  bool Write(const QString& name, const QString& value);

 private:
  QString key_;
};
