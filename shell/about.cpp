/*
 * Shows what the program is, in a window that serves both as the About box and as the splash at
 * the start, and tells the user about a new version. ShowSplash opens the same form with a timer
 * that closes it, while ShowVersionNote compares the running version with the one stored for the
 * user.
 */
#include "shell/about.h"

#include "common/last_year.h"
#include "common/session.h"
#include "common/version.h"
#include "platform/files/usersettings.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "windows/program.h"

static const FormClass<TfrmAbout> kClass("TfrmAbout");

TfrmAbout::TfrmAbout() : Form("About Nimbra PT") {
  auto* picture = new QLabel;
  picture->setPixmap(ProgramIcon().pixmap(96, 96));
  // The label shows rich text, so the practice's name is escaped; otherwise "Byrne & Co <Cork>"
  // would lose its last part as a tag.
  auto* text = new QLabel(QString("<h2>Nimbra PT</h2><p>Irish income tax returns for accountancy practices</p>"
                                  "<p>Version %1</p><p><b>%2</b></p>")
                              .arg(kVersion, session.PracticeName.toHtmlEscaped()));
  auto* ok = new QPushButton("&OK");
  ok->setObjectName("bbtnOk");

  auto* top = new QHBoxLayout;
  top->setSpacing(24);
  top->addWidget(picture, 0, Qt::AlignTop);
  top->addWidget(text, 1);
  auto* layout = new QVBoxLayout(this);
  layout->setContentsMargins(24, 24, 24, 16);
  layout->addLayout(top);
  layout->addWidget(ok, 0, Qt::AlignRight);

  SetDefaultButton(ok);
  SetCancelButton(ok);
  connect(ok, &QPushButton::clicked, this, &Form::Close);
}

void TfrmAbout::ShowSplash() {
  constexpr int kMilliseconds = 900;
  auto about = std::make_unique<TfrmAbout>();
  // The timer is tied to the form, so it does nothing if the form has been destroyed earlier. It
  // has to be set before the move, which leaves `about` empty.
  QTimer::singleShot(kMilliseconds, about.get(), &Form::Close);
  OpenModal(std::move(about));
}

void ShowVersionNote() {
  UserSettings settings("Software\\Orvo\\IrishPersonalTax");
  if (settings.Read("VersionNote") == kVersion) return;
  // Stored before the message opens, so the note doesn't come back if the program ends while it is
  // showing.
  settings.Write("VersionNote", kVersion);
  ShowInformation(QString("This is version %1. It prepares the returns of the tax years 1998/99 to %2.\n\nStart by "
                          "selecting a client and a tax year; the main menu then shows with a tick which sections hold "
                          "data.")
                      .arg(kVersion)
                      .arg(kLastYearOfReturns),
                  "Nimbra PT");
}
