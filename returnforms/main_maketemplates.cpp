// Writes the templates of the returns into a folder: maketemplates FOLDER
#include <iostream>

#include "returnforms/core/templates.h"

int main(int count, char** arguments) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QGuiApplication application(count, arguments);
  if (count != 2) {
    std::cerr << "maketemplates FOLDER\n";
    return 2;
  }
  try {
    WriteTemplates(QDir(arguments[1]).absolutePath());
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
