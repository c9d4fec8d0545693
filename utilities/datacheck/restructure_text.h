#pragma once

#include "platform/tables/row.h"

/// One line of data/schema/restructure.txt, which says what they mean.
struct StructureStep {
  enum class Kind { Log, Run, Add, Alter, Renew };
  struct Field {
    Column column{};
    QString firstValue{};  // as it is written there
  };

  Kind kind = Kind::Log;
  QString text{};  // the line of the log, or the name of the rule
  QString table{};
  std::vector<Field> fields{};
  QString conversion{};
};

/// An error when a line makes no sense.
std::vector<StructureStep> ReadStructureSteps();
