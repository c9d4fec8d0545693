/*
 * Builds the main window and takes the program from the first client to the close. The constructor
 * puts the menu window and the area for child windows side by side and fills the status bar. Start
 * is called on the finished window; it and Select1Click pass through EnsureLoggedIn before a
 * client is opened or chosen. Every way out ends in closeEvent, which gives the client back once
 * the child windows are closed.
 */
#include "shell/program_window.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/icons.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/about.h"
#include "shell/menu_actions.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/password_entry.h"
#include "shell/rights.h"

namespace {

constexpr char kInfoPanel[] = "lblInfo";

void StartOrSay(const QString& program, const QStringList& arguments = {}) {
  if (!StartProgram(program, arguments)) ShowMessage(QString("%1 is not installed.").arg(program));
}

QString PracticeText() {
  if (session.PracticeTAIN.isEmpty()) return session.PracticeName;
  return QString("%1   TAIN %2").arg(session.PracticeName, session.PracticeTAIN);
}

}  // namespace

TfrmMain::TfrmMain() {
  setWindowTitle("Nimbra PT");
  setWindowIcon(QGuiApplication::windowIcon());
  Area()->setBackground(palette().color(QPalette::Mid).lighter(115));
  MakeMenus();

  auto* panes = new QSplitter;
  auto* menu = new TfrmDemoMenu1;
  panes->addWidget(menu);
  panes->addWidget(Area());
  // Only the second pane stretches, so width that is gained by enlarging the window goes to the
  // entry windows and not to the menu.
  panes->setStretchFactor(1, 1);
  Area()->setMinimumWidth(140);  // beside large letters it gives way, else the main window is wider than a small screen
  panes->setSizes({450, 850});   // leaves room for an entry window on a small screen
  setCentralWidget(panes);
  // Qt sends this signal with no window, too, when the last one has closed. The keyboard then goes
  // back to the menu list.
  connect(Area(), &QMdiArea::subWindowActivated, menu, [this, menu] {
    if (Area()->subWindowList().isEmpty()) menu->TakeFocus();
  });

  auto* practice = new QLabel(PracticeText());
  // The text is put together anew from the session whenever another child window comes to the
  // front, so a changed practice name appears without a signal of its own.
  connect(Area(), &QMdiArea::subWindowActivated, practice, [practice] { practice->setText(PracticeText()); });
  auto* info = new QLabel("Info");
  practice->setObjectName("lblPractice");
  info->setObjectName(kInfoPanel);
  statusBar()->setObjectName("sbarStatusLine");
  statusBar()->addWidget(practice, 2);
  statusBar()->addWidget(info, 1);
}

void TfrmMain::MakeMenus() {
  QMenu* file = menuBar()->addMenu("&File");
  QAction* select = file->addAction(Icon("summary"), "&Select", QKeySequence("Ctrl+O"), this, &TfrmMain::Select1Click);
  file->addSeparator();
  file->addAction("E&xit", QKeySequence("Ctrl+Q"), this, &TfrmMain::Exit1Click);

  QMenu* tools = menuBar()->addMenu("&Tools");
  // The() is asked at the click and not here, because MakeMenus runs before the constructor has
  // made the menu window.
  tools->addAction("&Main Menu", QKeySequence("Ctrl+M"), this, [] { TfrmDemoMenu1::The()->TakeFocus(); });
  tools->addAction("&Auto", this, [] { TfrmDemoMenu1::The()->Auto1Click(); });
  tools->addAction("&Report Viewer", this, [] { StartOrSay("reportview.exe"); });
  tools->addAction("&Export/Import", this, [] {
    QStringList arguments{"1", "2"};
    // Read at each click, since a login can change whether the session is read-only.
    if (session.DBReadOnly) arguments << "readonly";
    // HasUserRight tells the user itself when the right is missing, so nothing more is said here.
    if (HasUserRight("EXPO")) StartOrSay("BRIEFCASE.exe", arguments);
  });
  tools->addAction("&Year at a Glance", this, [] { StartOrSay("YearGlance.exe"); });

  menuBar()->addMenu(WindowMenu());
  QMenu* help = menuBar()->addMenu("&Help");
  help->addAction(Icon("help"), "&Help", QKeySequence("F1"), this, [this] { KestraHelpClick(); });
  help->addAction("&About", this, [] { OpenModalForm("TfrmAbout"); });

  QToolBar* bar = addToolBar("Tools");
  bar->setMovable(false);
  bar->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  // The same action as in the File menu, so both places share its text, icon and shortcut.
  bar->addAction(select);
  bar->addAction(Icon("view"), "&Personal Details", this, &TfrmMain::PersonalDetailsClick);
}

void TfrmMain::Start(const std::optional<ClientOfCommandLine>& client) {
  if (client) {
    // A client from the command line skips the version note and the selection, but not the login.
    // When the login is given up, EnsureLoggedIn has already asked the window to close.
    if (EnsureLoggedIn()) OpenClientYear(client->add, client->refNo, client->taxYear);
  } else {
    ShowVersionNote();
    Select1Click();
  }
}

void TfrmMain::Select1Click() {
  if (EnsureLoggedIn()) OpenModalForm("TfrmSelectAClient");
}

void TfrmMain::Exit1Click() { close(); }

void TfrmMain::KestraHelpClick(int) {
  const QString file = Paths::Resolve(Settings::kHelpFile.Text());
  // The callback holds a copy of the name, so it doesn't depend on this function still running.
  OpenFile(file, [file] { ShowMessage(QString("The help document %1 could not be opened.").arg(file)); });
}

void TfrmMain::PersonalDetailsClick() {
  // The caption must be that of a node with at least one item: the result is used without a test,
  // and the first item is the one that runs.
  const MenuNode& node = *FindMenuNode("Personal Details");
  if (MayRun(node, node.items.front())) RunItem(node.items.front());
}

// A child window that refuses to close keeps the program open with its client still marked.
// CloseClient therefore comes after the windows and not before them.
void TfrmMain::closeEvent(QCloseEvent* event) {
  if (!CloseClientWindows()) {
    event->ignore();
    return;
  }
  CloseClient();
  event->accept();
}

void SetStatusText(const QString& text) {
  // Without a main window, or without the label of this object name, the text is dropped silently.
  if (MdiMainWindow* main = MdiMainWindow::The()) {
    if (auto* info = main->findChild<QLabel*>(kInfoPanel)) info->setText(text);
  }
}
