#pragma once

/// What the menus and dialogs start by its name: every window registered as a form, and whatever registers itself here
/// because it is no window or needs an argument (reports, returns, the computation). In its own .cpp:
///   static const Runnable kReport("TFRMREPCHILDREN", [](const QVariant&) { ... });
struct Runnable {
  Runnable(const char* name, std::function<void(const QVariant& argument)> run);
};

/// False while nobody has built it.
bool HasRunnable(const QString& name);
/// Starts it. False when it didn't start: the user has been told why.
bool Run(const QString& name, const QVariant& argument = {});
