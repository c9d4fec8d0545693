#pragma once

/// Starts a program of the program folder (or of the system) without waiting. False when it isn't there.
bool StartProgram(const QString& program, const QStringList& arguments = {});
/// Opens a file with the program that the desktop has for it.
bool OpenFile(const QString& path);
