#include "platform/forms/registry.h"

static auto& Makers() {
  static std::map<QString, std::unique_ptr<Form> (*)()> makers;
  return makers;
}

void RegisterForm(const char* className, std::unique_ptr<Form> (*make)()) {
  const bool isNew = Makers().emplace(className, make).second;
  if (!isNew) qFatal("Two windows are registered as %s", className);
}

bool HasForm(const QString& className) { return Makers().contains(className); }

std::unique_ptr<Form> MakeForm(const QString& className) {
  const auto maker = Makers().find(className);
  if (maker == Makers().end()) throw std::runtime_error("There is no window " + className.toStdString());
  std::unique_ptr<Form> form = maker->second();
  if (form->objectName().isEmpty()) form->setObjectName(className);
  return form;
}

Form* OpenForm(const QString& className) { return Open(MakeForm(className)); }

void OpenModalForm(const QString& className) { OpenModal(MakeForm(className)); }
