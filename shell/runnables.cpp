/*
 * Keeps a table from names to functions, which Runnable's constructor fills, and starts an entry
 * by its name, or the form of that name when the table has none.
 */
#include "shell/runnables.h"

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

namespace {

using RunFunction = std::function<void(const QVariant&)>;

// Made at the first call, so static Runnable objects can register in whatever order the files are
// initialized.
std::map<QString, RunFunction>& Registered() {
  static std::map<QString, RunFunction> registered;
  return registered;
}

}  // namespace

Runnable::Runnable(const char* name, RunFunction run) { Registered()[name] = std::move(run); }

bool HasRunnable(const QString& name) { return Registered().contains(name) || HasForm(name); }

bool Run(const QString& name, const QVariant& argument) {
  const auto found = Registered().find(name);
  if (found == Registered().end()) return OpenForm(name) != nullptr;
  try {
    found->second(argument);
    return true;
  } catch (const std::exception& error) {
    ShowError(error.what());
    return false;
  }
}
