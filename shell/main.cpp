// The program kestra2000.
//   kestra2000                                    asks for a client
//   kestra2000 TRUE|FALSE <reference> <tax year>  opens one, for the practice-management package
//   kestra2000 --master-user <name>               sets the user who may do everything once security is on
#include <iostream>

#include "platform/forms/messages.h"
#include "shell/about.h"
#include "shell/master_user.h"
#include "shell/program_window.h"
#include "shell/start_up.h"
#include "windows/program.h"

namespace {

int RunSetMasterUser(const QString& name) {
  try {
    ReadSettings();
    SetMasterUser(name, std::cin, std::cout);
  } catch (const std::exception& error) {
    std::cout << "Not saved: " << error.what() << std::endl;
    return 1;
  }
  std::cout << "Saved in PT.INI" << std::endl;
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  Program program(argc, argv, "Nimbra PT");
  const QStringList arguments = QApplication::arguments().mid(1);
  if (arguments.value(0) == "--master-user") return RunSetMasterUser(arguments.value(1, "MASTER"));

  const std::unique_ptr<QLockFile> instance = TakeInstanceLock();
  if (!instance) {
    ShowMessage("An Instance of the application is already running.");
    return 1;
  }
  try {
    ReadSettings();
  } catch (const std::exception& error) {
    ShowError(QString::fromUtf8(error.what()));
    return 1;
  }

  TfrmMain main;
  main.showMaximized();
  // GNOME may forget it while a window from X11 comes up, which can take a while at the first start of a day.
  QTimer again;
  QObject::connect(&again, &QTimer::timeout, &main, [&] {
    if (!main.windowHandle()->isExposed()) return;
    again.stop();
    main.showMaximized();
  });
  again.start(300);
  QTimer::singleShot(0, &main, [&] {
    if (arguments.size() < 3) {
      TfrmAbout::ShowSplash();
      main.Start({});
    } else {
      main.Start(TfrmMain::ClientOfCommandLine{arguments[0].compare("TRUE", Qt::CaseInsensitive) == 0, arguments[1],
                                               arguments[2]});
    }
  });
  return QApplication::exec();
}
