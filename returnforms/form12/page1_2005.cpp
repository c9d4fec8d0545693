#include "returnforms/core/return_pages.h"
#include "returnforms/panels/addresses.h"

// Who makes the return, and where it goes.

namespace {

const BoxPanels kBoxes{TaxpayerAndResidence(), TaxOffice(), Only("TAIN", TaxAgent()), Declaration()};

const RegisterPages kRegistered{AndLater(Form12Page(1, "2005", "Return of an employee or pensioner", kBoxes))};

}  // namespace
