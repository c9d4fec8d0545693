// Writes the pictures of the pages into a folder, and the templates of RENT 1 into forms/ there: makepictures FOLDER
#include <iostream>

#include "plugins/engine/picture.h"
#include "plugins/forms.h"

using namespace scanned;

int main(int count, char** arguments) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QGuiApplication application(count, arguments);
  if (count != 2) {
    std::cerr << "makepictures FOLDER\n";
    return 2;
  }
  try {
    const QString folder = QDir(arguments[1]).absolutePath();
    for (const FormYear* form : {&Form1998(), &Form1999(), &Form2000(), &FormRent1()}) WritePictures(*form, folder);
    WriteRent1Templates(folder + "/forms");
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
