#pragma once

// What the program does before its first window.

/// Takes over PT.INI, the marker files beside the program and the practice's name; an exception says why the program
/// can't start.
void ReadSettings();

/// Held while the program runs, so that a user has it open once on a workstation; nothing when it is open already.
std::unique_ptr<QLockFile> TakeInstanceLock();
