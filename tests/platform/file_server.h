#pragma once

/// Where the folders of this process, and of those that it starts, seem to lie. On a server each process is a
/// workstation: it remembers what it has read of the tables, and what it writes, until they ask for more than that.
enum class Disk { Local, Nfs, Windows };
void LieOn(Disk disk);
/// What happens while a workstation is away: the server gives its locks to others, and no open file can be used again.
void LoseServer();
/// Ends this process as a killed program ends: what it has written is still sent.
[[noreturn]] void BeKilled();
/// The same, but the last file that got a new name has its old one again, unless something was flushed since.
[[noreturn]] void CutPower();

/// Which of the next questions for a file's size gets no answer, and which of the next locks; 0 for none.
inline int failingSize = 0, failingLock = 0;

/// For the tests' own pwrite.
ssize_t WriteToDisk(int file, const void* bytes, size_t size, off_t place);
