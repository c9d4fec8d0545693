#pragma once

#include "platform/forms/fieldset.h"

// The options that Form 11 has in every year.
Field ComputationChoice(const QString& caption);
Field DoubtChoice();
Field DirectionChoice();

/// Sets these choices as PT.INI has them.
void ReadForm11Defaults(FieldSet& options, const QStringList& names);
void WriteForm11Defaults(const FieldSet& options, const QStringList& names);
