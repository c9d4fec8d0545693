#pragma once

/// Registers what a menu runs instead of opening a window beside the others: a dialog, a note, a report. An error in it
/// is shown to the user.
struct ActionClass {
  ActionClass(const char* className, std::function<void()> run);
};
