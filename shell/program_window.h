#pragma once

#include "platform/forms/mdimainwindow.h"

/// The program's main window. Its status bar names the practice, shows what the window in front has to say, and the
/// user.
class TfrmMain : public MdiMainWindow {
 public:
  TfrmMain();

  void Select1Click() override;
  void Exit1Click() override;
  void KestraHelpClick(int helpContext = 0) override;

  /// A client that another program asks for; `add` when that program's client isn't on file here yet.
  struct ClientOfCommandLine {
    bool add;
    QString refNo;
    QString taxYear;
  };
  /// Greets and has a client selected, or opens the one that is asked for.
  void Start(const std::optional<ClientOfCommandLine>& client);

 protected:
  void closeEvent(QCloseEvent* event) override;

 private:
  void MakeMenus();
  void PersonalDetailsClick();
};

/// The text in the middle of the status bar, which the window in front may set; "Info" when it has nothing to say.
void SetStatusText(const QString& text = "Info");
