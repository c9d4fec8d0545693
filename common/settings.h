#pragma once

/// One key of an INI file, with the value that counts while the key is missing. The file is read anew each time.
struct Setting {
  Setting(const char* file, const char* section, QAnyStringView key, const QString& initial = "");

  QString Text() const;
  /// A text that is no whole number counts as a missing key.
  int Integer() const;
  /// Whether it holds this text, in any letter case.
  bool Is(const QString& text) const;

  /// An error when the file can't be written. What others have written meanwhile is kept.
  void Write(const QString& value) const;
  /// Writes the default where the key is missing, so that the user finds it. Nothing is lost when that fails.
  void WriteIfMissing() const;

  const char* file;
  const char* section;
  QString key;
  QString initial;
};

/// Every setting of the system: `Settings::kPrinterTray.Text()`. Include this from .cpp files only.
namespace Settings {

inline constexpr char kPractice[] = "PT.INI";         // in the shared folder
inline constexpr char kWorkstation[] = "vemo.ini";    // in the user's own
inline constexpr char kLetters[] = "VEMOLetter.ini";  // likewise

// The database and the start of the program.
inline const Setting kDatabaseFolder{kPractice, "DB", "ConnectStr", "..\\kestra2000"};
inline const Setting kReadOnly{kPractice, "DB", "readonly", "false"};
inline const Setting kPrivateFolder{kPractice, "BDE", "priv_dir", "C:\\TEMP"};
inline const Setting kHelpFile{kPractice, "help", "file", "pt-help.pdf"};

// The practice-management package.
inline const Setting kClientListMode{kPractice, "ZOV", "ClientListMode"};
inline const Setting kWorkstationMode{kWorkstation, "ZOV", "WorkStationMode"};
inline const Setting kNoSaveLocation{kPractice, "ZOV", "nosavelocation", "0"};

// Who may do what.
inline const Setting kMasterUser{kPractice, "Security", "MasterUser"};
inline const Setting kMasterPassword{kPractice, "Security", "MasterPassword"};
inline const Setting kCarryClientPassword{kPractice, "Security", "CarryClientPassword", "37KOPLEV37"};
inline const Setting kCarryAllPassword{kPractice, "Security", "CarryAllPassword", "BELMOSK71"};
inline const Setting kPreliminaryClientPassword{kPractice, "Security", "PreliminaryClientPassword", "58GROVE58"};
inline const Setting kPreliminaryAllPassword{kPractice, "Security", "PreliminaryAllPassword", "69CLOVE69"};
inline const Setting kAdministratorPassword{kPractice, "Security", "AdministratorPassword", "meadowlark"};
inline const Setting kScanPassword{kPractice, "Security", "ScanPassword", "plumex"};
inline const Setting kDeleteYearsPassword{kPractice, "Security", "DeleteYearsPassword", "gardenwinter"};

/// The rate that is proposed to a client who has none for the tax year yet; without one that of the PT.INI we ship.
Setting SterlingRate(const QString& taxYear);

// Computations, reports and letters. The two sheets share a key; that of the adjusted profit needs a fixed pitch.
inline const Setting kComputationFolder{kWorkstation, "Computation", "Path", "c:\\"};
inline const Setting kComputationFont{kPractice, "FONT", "Compfont", "Arial"};
inline const Setting kProfitSheetFont{kPractice, "FONT", "Compfont", "Courier New"};
inline const Setting kLetterFont{kPractice, "FONT", "Lettfont", "Courier New"};
inline const Setting kPrinterTray{kWorkstation, "Printer", "Tray", "First"};
inline const Setting kSignature{kLetters, "Letter", "Signature"};

// What the dialogs of the returns propose.
inline const Setting kMainAddress{kPractice, "FORM11", "MainAdd", "Checked"};
inline const Setting kDirection{kPractice, "FORM11", "Direction", "Forwards"};
inline const Setting kSubmittingComputation{kPractice, "FORM11", "Submitting Computation", "YES"};
inline const Setting kReturnAddress{kPractice, "FORM11", "Return Address on Page 1", "PRACTICE"};
inline const Setting kExpressionOfDoubt{kPractice, "FORM11", "Including Expression of Doubt", "YES"};
inline const Setting kToCollectorGeneral{kPractice, "FORM11", "TaxInspec", "YES"};
inline const Setting kPreprintedForms{kPractice, "FORM11", "Using Preprinted Forms", "YES"};

// The pages of the returns.
inline const Setting kFillSelfAssessment{kPractice, "FORM11", "FILLpage10", "TRUE"};
inline const Setting kPageLeft{kPractice, "returnforms", "Left", "0"};
inline const Setting kPageTop{kPractice, "returnforms", "Top", "0"};

// The Revenue's web service.
inline const Setting kRosServer{kPractice, "ROS", "Server"};
inline const Setting kProxyServer{kPractice, "ROS", "proxyserver"};
inline const Setting kProxyPort{kPractice, "ROS", "proxyport", "0"};
inline const Setting kFirewallType{kPractice, "ROS", "FirewallType", "0"};
inline const Setting kFirewallHost{kPractice, "ROS", "FirewallHost"};
inline const Setting kFirewallPort{kPractice, "ROS", "FirewallPort", "0"};
inline const Setting kFirewallUser{kPractice, "ROS", "FirewallUser"};
inline const Setting kFirewallPassword{kPractice, "ROS", "FirewallPwd"};
inline const Setting kRosDebug{kPractice, "ROS", "Debug", "0"};
inline const Setting kRosDebugFolder{kPractice, "Log", "WebSvcFolder", "c:\\"};

// The accounts production package.
inline const Setting kAccountsFolder{kPractice, "BRIX", "db_path", "Brix Path Not Set"};
inline const Setting kAccountsClientKey{kPractice, "BRIX", "client_key"};
inline const Setting kAccountsPathKey{kPractice, "BRIX", "path_key"};

}  // namespace Settings
