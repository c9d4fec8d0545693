#pragma once

#include "returnforms/core/figures.h"

/// A box on the student for whom a person pays fees, children counting as the client's: "Multiple" for several, and
/// never set for none.
Box OfOnlyStudent(const char* caption, const char* self, const char* spouse, const BoxFigure& text);
int CountStudents(Who who);
/// The filter on COLLEG for these students.
QString StudentsOf(Who who);
