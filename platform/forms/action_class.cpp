/*
 * Registers a form whose maker runs an action and returns no window; a std::exception ends in a
 * message to the user.
 */
#include "platform/forms/action_class.h"

#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

ActionClass::ActionClass(const char* className, std::function<void()> run) {
  RegisterForm(className, [run = std::move(run)]() -> std::unique_ptr<Form> {
    try {
      run();
    } catch (const std::exception& fault) {
      ShowError(QString::fromUtf8(fault.what()));
    }
    return nullptr;
  });
}
