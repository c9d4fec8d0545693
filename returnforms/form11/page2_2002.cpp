#include "returnforms/core/return_pages.h"
#include "returnforms/panels/family.h"

// Marital status, and the circumstances on which allowances and levies depend.

namespace {

const BoxPanels kBoxes{
    MaritalStatusAndSpouse(),
    PersonalDetails(),
    Circumstances(),
};

const RegisterPages kRegistered{
    Form11Page(2, "2002", "Personal and marital status", kBoxes, "TWO9 TWO10"),
    Form11Page(2, "2003", "Personal and marital status", kBoxes, "TWO9 TWO10"),
};

}  // namespace
