#pragma once

/// Finds files under the names that settings, tables and users give them, in any letter case, and keeps three places
/// apart:
/// - the practice's shared folder: "PT.ini", "letters\thanks.rtf", "..\kestra2000\PT.INI";
/// - the user's own folder: paths on a drive such as "C:\temp\a.doc", and the workstation's settings;
/// - a private folder of this run.
/// On Windows a path on a drive means what it says.
class Paths {
 public:
  /// The shared folder with the tables, settings, marker files, templates and programs. Unless it is set, it is the
  /// folder that the variable NIMBRA_FOLDER names (programs that this one starts are told so), else that of the program
  /// itself.
  static QString ProgramFolder();
  static void SetProgramFolder(const QString& folder);
  /// Whether a real path lies in the shared folder or below it, also behind a link there.
  static bool IsShared(const QString& path);
  /// What belongs to the user alone: nimbra-pt in the home folder, with a folder for each drive letter.
  static QString OwnFolder();
  /// A private folder of this run, removed on every way out.
  static QString WorkFolder();

  /// The real path. A file that exists is found whatever the letter case; the folder of one on a drive is made.
  static QString Resolve(const QString& name);
  /// Whether a marker file such as "Talvex.DLL" lies beside the program.
  static bool HasMarker(const QString& name);
};
