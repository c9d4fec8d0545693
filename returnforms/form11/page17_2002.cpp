/*
 * Lays out page 17 for 2002 and 2003 from one list: up to four persons with their relationships, a
 * dependant's income, then the expenses and deductions.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/health_expenses.h"

// The claim for health expenses.

namespace {

// Puts two texts side by side under one caption. The name box and its column share a name, but the
// relationship box RELAT1 is fed from RELATION1, hence the extra parameter.
Box Person(const char* caption, const char* name, const char* relationship, const char* column) {
  return Beside(caption, {HealthText("", name, name), HealthText("", relationship, column)});
}

const BoxPanels kBoxes{
    {.heading = "Persons for whom the expenses were paid",
     .boxes = {Person("First person", "NAME1", "RELAT1", "RELATION1"),
               Person("Second person", "NAME2", "RELAT2", "RELATION2"),
               Person("Third person", "NAME3", "RELAT3", "RELATION3"),
               Person("Fourth person", "NAME4", "RELAT4", "RELATION4"),
               {"Annual income of a dependant", "ANNINC", "", Fmt::None2, HealthAmount("ANNUALINC")},
               HealthText("Source of the dependant's income", "DEPSOUR", "DEPSOURCE")},
     .columns = "Name|Relationship"},
    HealthExpenses(),
    HealthDeductions(),
};

const RegisterPages kRegistered{
    Form11Page(17, "2002", "Health expenses", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(17, "2003", "Health expenses", AmountsAs(Fmt::None2, kBoxes)),
};

}  // namespace
