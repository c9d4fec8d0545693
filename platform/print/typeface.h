#pragma once

#include "platform/print/document.h"

/// The typeface of all printed reports, measured independently of screen and printer.
namespace Typeface {
/// A font for a painter whose unit is 1/kUnits point.
inline constexpr int kUnits = 20;
QFont Font(double size, Look look);
double Ascent(double size);
/// From one line to the next.
double Leading(double size);

double Width(QStringView text, double size, Look look);
/// Breaks a text into lines that fit, at blanks where it can. What goes beyond `lines` is dropped with the sign "…".
QStringList Wrap(const QString& text, double width, double size, Look look, int lines);
}  // namespace Typeface
