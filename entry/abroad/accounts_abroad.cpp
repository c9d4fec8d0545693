/*
 * Lays out the rows of the deposit panel: an amount, the intermediary's name and a three-line
 * address.
 */
#include "entry/abroad/accounts_abroad.h"

FieldList InitialDepositFields() {
  return {
      fields::Edit("INIT_AMT", "Initial Deposit . . . . . "),
      fields::Edit("INT_NAME", "Name of Intermediary"),
      fields::Lines("Address . . . . . . . . .", {"INT_ADD1", "INT_ADD2", "INT_ADD3"}),
  };
}
