#pragma once

/// Finds files under the names that settings, tables and users give them: "C:\temp\a.doc", "..\kestra2000\PT.INI",
/// "letters\thanks.rtf", "PT.ini". Letter case never counts. Everything lies in one installation folder; on Windows the
/// names mean what they say.
class Paths {
 public:
  /// The folder with the tables, settings, marker files, templates and programs. Unless it is set, it is the folder
  /// that the variable NIMBRA_FOLDER names (programs that this one starts are told so), else that of the program
  /// itself.
  static QString ProgramFolder();
  static void SetProgramFolder(const QString& folder);
  /// The real path. A file that exists is found whatever the letter case; a missing folder of ours is made.
  static QString Resolve(const QString& name);
  /// Whether a marker file such as "Talvex.DLL" lies beside the program.
  static bool HasMarker(const QString& name);
  /// A private folder of this run, removed on every way out.
  static QString WorkFolder();
};
