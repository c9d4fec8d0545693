#pragma once

// A folder that several accounts share stays open to all of them only if what one makes there is as open as the folder.

/// Gives a file or folder that was just made the group of the folder it lies in, and lets those write it who may write
/// that folder.
void ShareLikeItsFolder(const QString& path);
/// Leaves a file or folder to its owner and group.
void KeepOthersOut(const QString& path);
/// Makes a folder and those above it that are missing, each shared like the one it lies in. False when it can't.
bool MakeSharedFolder(const QString& path);
