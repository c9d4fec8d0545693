#pragma once

/// Where the folders of this process, and of those that it starts, seem to lie. On a server each process is a
/// workstation: it remembers what it has read of the tables, and what it writes, until they ask for more than that.
enum class Disk { Local, Nfs, Windows };
void LieOn(Disk disk);
/// What happens while a workstation is away: the server gives its locks to others, and no open file can be used again.
void LoseServer();
/// Ends this process as a killed program ends: what it has written is still sent.
[[noreturn]] void BeKilled();
/// Has this folder lie on a memory stick: of what changes from now on, it only keeps what it is told to.
void LieOnStick(const QString& folder);
/// Ends this process as it ends when the power goes, or the stick is pulled.
[[noreturn]] void CutPower();

/// Which of the next questions for a file's size gets no answer, and which of the next locks; 0 for none.
inline int failingSize = 0, failingLock = 0;
/// Before which of the next flushes the power goes; 0 for none.
inline int cutFlush = 0;
/// What a server that is away has: no question about it is ever answered.
inline QByteArray silentFolder;

/// For the tests' own pwrite.
ssize_t WriteToDisk(int file, const void* bytes, size_t size, off_t place);
