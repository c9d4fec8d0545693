// The program reportview: opens and prints saved reports, and chooses the paper bin.
#include "platform/forms/registry.h"
#include "windows/program.h"

int main(int argc, char** argv) {
  Program program(argc, argv, "Form-Report Viewer");
  Form* viewer = OpenForm("TFrmRep_Viewer");
  if (!viewer) return 1;
  viewer->activateWindow();  // some desktops don't give a tool window the keyboard
  // It is hidden while the preview is open, so the last window to be seen says nothing.
  Program::setQuitOnLastWindowClosed(false);
  QObject::connect(viewer, &QObject::destroyed, &program, &Program::quit);
  return Program::exec();
}
