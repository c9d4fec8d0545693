#pragma once

// A folder that several accounts share stays open to all of them only if what one makes there is as open as the folder.

/// Where a file lies; "" behind a link that doesn't count. Whoever may write in a shared folder could lay one there
/// that leads to another's private files. So it must be the user's own, root's, or that of the folder's owner.
QString BehindLinks(QString path);
/// One of the practice's folders, on the way to the file, that is a link that doesn't count; "" when none is.
QString ForeignFolderAbove(const QString& path);
/// Opens a file as open(2) does, but behind no other links than those. Then errno is ELOOP. It doesn't look at folders:
/// tables and settings lie in the practice's folder itself.
int OpenShared(const QString& path, int flags);

/// Gives a file or folder that was just made the group of the folder it lies in, and lets those write it who may write
/// that folder.
void ShareLikeItsFolder(const QString& path);
/// The same for an open file, which has this name or is about to get it.
void ShareLikeItsFolder(int file, const QString& path);
/// Leaves a file or folder to its owner and group.
void KeepOthersOut(const QString& path);
/// Makes a folder and those above it that are missing, each shared like the one it lies in. False when it can't.
bool MakeSharedFolder(const QString& path);
