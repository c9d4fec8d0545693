#pragma once

/// Gives the practice's folder what the programs look for beside the tables, and is run before each start. Settings,
/// marker files and letters come once: a practice may delete them. Templates, pictures and the help come from
/// `programs` whenever they are missing, and are renewed as long as they are as they came. What the practice has edited
/// or put there itself stays. The error names what couldn't be given; all else was.
void CompleteInstallation(const QString& programs);
