#pragma once

#include "platform/forms/form.h"

/// Windows by their class name, so that a menu opens them without knowing their headers. A window registers itself in
/// its own .cpp:
///   static const FormClass<TfrmCase3> kClass("TfrmCase3");
template <std::derived_from<Form> Window>
struct FormClass {
  explicit FormClass(const char* className);
};

bool HasForm(const QString& className);
/// A new window of that class, or nothing when it needed none. An unknown class is an error that names it.
std::unique_ptr<Form> MakeForm(const QString& className);

/// Opens a window inside the main window. Nothing when it refused to open: the user has been told why.
Form* OpenForm(const QString& className);
/// Opens a window that holds up all others and returns when it is closed.
void OpenModalForm(const QString& className);

/// Registers what makes a window. What runs without a window of its own, such as a report, does so in `make` and
/// returns nothing.
void RegisterForm(const char* className, std::function<std::unique_ptr<Form>()> make);

template <std::derived_from<Form> Window>
FormClass<Window>::FormClass(const char* className) {
  RegisterForm(className, []() -> std::unique_ptr<Form> { return std::make_unique<Window>(); });
}
