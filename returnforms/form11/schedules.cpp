/*
 * Builds boxes that either hold a text or refer to a schedule and set the flag that asks for it.
 */
#include "returnforms/form11/schedules.h"

Box SeeSchedule(const QString& caption, const QString& field, const BoxFigure& condition, const QString& note,
                Schedule schedule, const std::optional<BoxFigure>& otherwise) {
  const BoxRule fill = [=](PageRun& run) {
    if (condition.Number("BOTH") > 0) {
      run.Set(field, note);
      run.flags.*schedule = true;
    } else if (otherwise) {
      // The other figure must yield text, as std::get throws for a number.
      run.Set(field, std::get<QString>((*otherwise)("BOTH")));
    }
  };
  return {caption, field, "", Stands::Left, fill};
}

// One source shows its name, three show the note, none leaves the box out.
Box NameOrSchedule(const QString& caption, const QString& field, const BoxFigure& count, const BoxFigure& name,
                   const QString& note, Schedule schedule) {
  return OnlyIf(count, SeeSchedule(caption, field, AreSeveral(count), note, schedule, name));
}
