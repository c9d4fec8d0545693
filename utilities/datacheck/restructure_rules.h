#pragma once

#include "platform/tables/row.h"

class Scan;

// What the list of changes to the tables calls by name. An unknown name is an error.

/// Corrects rows in every scan, and changes none that is right.
void RunStructureRule(const QString& name, Scan& scan);

/// What becomes of a row when a column changes from one type to the other; nothing when the values stay as they are.
std::function<void(Row&)> ConversionOf(const QString& name, const Column& before, const Column& after);
