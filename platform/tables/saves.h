#pragma once

/// Hears that a change of this program is over, saved or undone, and which tables of which folder it wrote. It is told
/// once for all that `Together` holds, when others may go on again. It may read tables, and must not throw.
using SaveListener = void (*)(const QString& folder, const QStringList& tables);
void SetSaveListener(SaveListener listener);
