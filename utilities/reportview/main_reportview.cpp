// The program reportview: opens and prints saved reports, and chooses the paper bin.
#include "platform/forms/registry.h"
#include "windows/program.h"

int main(int argc, char** argv) {
  Program program(argc, argv, "Form-Report Viewer");
  const Form* viewer = OpenForm("TFrmRep_Viewer");
  if (!viewer) return 1;
  // It is hidden while the preview is open, so the program can't end with the last window to be seen, nor with KDE's
  // file dialog, which asks for that.
  Program::setQuitOnLastWindowClosed(false);
  Program::setQuitLockEnabled(false);
  QObject::connect(viewer, &QObject::destroyed, &program, &Program::quit);
  return Program::exec();
}
