// The program datacheck: brings a practice's tables up to date and repairs them. With any parameter it scans at once,
// asks nobody, and ends with 1 when something failed.
#include "utilities/datacheck/data_check_window.h"
#include "windows/program.h"

int main(int argc, char** argv) {
  const auto isUnset = [](const char* variable) { return qEnvironmentVariableIsEmpty(variable); };
  if (argc > 1 && isUnset("DISPLAY") && isUnset("WAYLAND_DISPLAY") && isUnset("QT_QPA_PLATFORM"))
    qputenv("QT_QPA_PLATFORM", "offscreen");
  Program program(argc, argv, "Database Integrity Check");
  if (Program::arguments().size() < 2) return program.RunWindow("TfrmDataCheck");
  const std::unique_ptr<Form> window(Open(std::make_unique<TfrmDataCheck>(true)));
  return window && static_cast<TfrmDataCheck&>(*window).btnScanClick() ? 0 : 1;
}
