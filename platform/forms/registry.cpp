/*
 * Keeps a table from class names to functions that make windows, so that a window can be opened by
 * its name alone. A name must be registered before MakeForm, on which both ways of opening rest,
 * is asked for it.
 */
#include "platform/forms/registry.h"

// Made on the first call, so forms can register during static initialisation in whatever order.
static auto& Makers() {
  static std::map<QString, std::function<std::unique_ptr<Form>()>> makers;
  return makers;
}

void RegisterForm(const char* className, std::function<std::unique_ptr<Form>()> make) {
  const bool isNew = Makers().emplace(className, std::move(make)).second;
  if (!isNew) qFatal("Two windows are registered as %s", className);
}

bool HasForm(const QString& className) { return Makers().contains(className); }

std::unique_ptr<Form> MakeForm(const QString& className) {
  const auto maker = Makers().find(className);
  // An unknown name throws, while a maker that returns null just opens nothing.
  if (maker == Makers().end()) throw std::runtime_error("There is no window " + className.toStdString());
  std::unique_ptr<Form> form = maker->second();
  if (form && form->objectName().isEmpty()) form->setObjectName(className);
  return form;
}

Form* OpenForm(const QString& className) {
  std::unique_ptr<Form> form = MakeForm(className);
  return form ? Open(std::move(form)) : nullptr;
}

void OpenModalForm(const QString& className) {
  if (std::unique_ptr<Form> form = MakeForm(className)) OpenModal(std::move(form));
}
