#pragma once

#include "business/business.h"

/// A line of the computation, as its sheet prints it.
struct ProfitLine {
  enum Kind {
    Header,  // begins a section
    Text,
    Item,
    ColumnHeads,   // of private shares
    PrivateShare,  // the charge, the private percentage, and what is disallowed
    List,          // an item, and what it is made of
    Sum,           // of the items above it
    Subtotal,      // the sum that ends a section
    Result,
    ResultRule,
    ClosingRule,
    Blank,
    Room,  // what follows starts a page when this one is nearly full
  };
  Kind kind = Text;
  QString caption = {};
  std::vector<double> amounts = {};
  std::vector<Row> details = {};  // of a list, each with DESC and AMOUNT
  double profit = 0;              // the adjusted profit as far as this line, and with it
};

/// From the profit in the accounts to the profit that is taxed.
struct ProfitComputation {
  std::vector<ProfitLine> lines;
  double beforeAveraging = 0;  // of a farm's profits over three years
  double profit = 0;
  double clientsPart = 0;  // of a partnership's profit
};
ProfitComputation ComputeProfit(const Business& business, const AccountingYear& year);
