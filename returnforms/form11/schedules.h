#pragma once

#include "returnforms/core/figures.h"

// The return of 2001 has room for one source of a kind; for more it refers to a schedule, which then goes with it.

using Schedule = bool TF11ScheduleFlags::*;

/// A note in a box of the couple's, when the condition is above 0 for them. Else the box has the other text, if any.
Box SeeSchedule(const QString& caption, const QString& field, const BoxFigure& condition, const QString& note,
                Schedule schedule, const std::optional<BoxFigure>& otherwise = {});
/// The name of the couple's only source, and the note for several.
Box NameOrSchedule(const QString& caption, const QString& field, const BoxFigure& count, const BoxFigure& name,
                   const QString& note, Schedule schedule);
