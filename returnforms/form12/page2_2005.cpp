#include "returnforms/core/figures.h"
#include "returnforms/core/return_pages.h"

// The bank account to which a refund goes.

namespace {

/// Six digits, which may have been entered in three pairs; "" for anything else.
QString SortCode() {
  QString code = ReturnParam.MarStat.SORT_CODE.trimmed().left(8).trimmed();
  if (code.size() == 8) code.remove(5, 1).remove(2, 1);
  return code.size() == 6 ? code : "";
}

const BoxPanels kBoxes{{.heading = "Account for a refund",
                        .boxes = {CharacterBoxes("Account number", "ACCOUNT_NO", "", Status(&TMarStatRec::ACCOUNT)),
                                  OnlyIf(SortCode, CharacterBoxes("Sort code", "SORT_CODE", "", SortCode, 6))},
                        .columns = "",
                        .note = "Tax that was overpaid is paid into this account. Without one, a cheque is sent."}};

const RegisterPages kRegistered{AndLater(Form12Page(2, "2005", "Bank details", kBoxes))};

}  // namespace
