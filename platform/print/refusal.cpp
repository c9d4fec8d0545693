#include "platform/print/refusal.h"

bool WasJobRefused() {
#ifdef Q_OS_WIN
  return false;  // Qt says so itself
#else
  // Qt drops the answer; the library through which it prints keeps it.
  const auto lastError = reinterpret_cast<int (*)()>(QLibrary::resolve("cups", 2, "cupsLastError"));
  constexpr int kFirstError = 0x400;
  return lastError && lastError() >= kFirstError;
#endif
}
