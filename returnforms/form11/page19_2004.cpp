/*
 * Lays out page 19 for 2004 and later. The three health panels depend on HasHealthExpenses, while
 * the self-assessment is there regardless. The first person has separate boxes, and
 * OfFurtherPersons packs the rest into one box for names and one for relationships.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/health_expenses.h"
#include "returnforms/panels/self_assessment.h"

// Health expenses, and the figures of the self-assessment.

namespace {

/// The second, third and fourth person in one box. Nothing follows an empty second one.
BoxFigure OfFurtherPersons(const QString& column) {
  // The column name is captured by value because the function runs when the page is filled, after
  // the argument is gone. HEALTHEXQuery must stand on the client's record by then.
  return [column] {
    QStringList texts;
    for (const char person : {'2', '3', '4'}) texts << HEALTHEXQuery->FieldByName(column + person).Text().trimmed();
    // Has to come before removeAll, which would let the third person move up. With "Ann", "",
    // "Tom" the box reads "Ann, Tom".
    if (texts[0].isEmpty()) return QString();
    texts.removeAll("");
    return texts.join(", ");
  };
}

const BoxPanels kBoxes{
    OnlyIf(HasHealthExpenses,
           BoxPanel{.heading = "Health expenses: persons for whom they were paid",
                    .boxes = {HealthText("Name", "NAME1", "NAME1"),
                              HealthText("Relationship", "RELAT1", "RELATION1"),
                              {"Further names", "NAME2", "", Stands::Left, OfFurtherPersons("NAME")},
                              {"Their relationships", "RELAT2", "", Stands::Left, OfFurtherPersons("RELATION")},
                              {"Annual income of a dependant", "ANNINC", "", Fmt::BlankCut, HealthAmount("ANNUALINC"),
                               0, 2004},
                              Until(2004, HealthText("Source of the dependant's income", "DEPSOUR", "DEPSOURCE"))},
                    .columns = ""}),
    OnlyIf(HasHealthExpenses, HealthExpenses()),
    OnlyIf(HasHealthExpenses, HealthDeductions()),
    SelfAssessment(),
};

const RegisterPages kRegistered{
    Form11Page(19, "2004", "Health expenses and self-assessment", kBoxes),
    AndLater(Form11Page(19, "2005", "Health expenses and self-assessment", kBoxes)),
};

}  // namespace
