#pragma once

#include "common/numbers.h"
#include "computation/income_totals.h"
#include "computation/tax_computation.h"

/// From this year on life policies and funds abroad have rates of their own.
constexpr int kFirstYearOfPolicyRates = 2001;
constexpr int kLastYearOfForeignEarnings = 2003;

/// A client's year while its tax situation is gathered from the tables.
struct GatheredYear {
  ClientYear client;
  TMenuRec menu;
  TMarStatRec marStat;
  TAllSchedRec allSched;
  TaxSituation& situation;
  TTaxYearTable taxYears{};  // around this one
  bool withSpouse = false;   // both are in one computation

  int Yr1() const { return situation.yr1; }
  const TLiaParaRec& Figures() const { return situation.figures; }
  /// Whose rows count for what the household gets as one amount.
  Who Assessed() const { return withSpouse ? "BOTH" : "SELF"; }
  OrvoQueryPtr Open(const char* table) const { return OpenSection(table, menu, client.database); }
  OfCouple<double> Sum(const char* table, const Amount& amount) const { return SharesOf(amount, Open(table)); }
  /// Of those who are assessed.
  double Total(const OfCouple<double>& amounts) const { return amounts.self + (withSpouse ? amounts.spouse : 0); }
  double Total(const char* table, const Amount& amount) const { return Total(Sum(table, amount)); }
  /// Adds the amounts unless there are none; those of a spouse who is assessed alone stay out.
  void Add(TaxItems& items, const QString& name, double self, double spouse = 0) const {
    const TaxItem item{name, RoundHalfUp(self, 2), withSpouse ? RoundHalfUp(spouse, 2) : 0};
    if (item.self || item.spouse) items.push_back(item);
  }
  void Add(TaxItems& items, const QString& name, const OfCouple<double>& amounts) const {
    Add(items, name, amounts.self, amounts.spouse);
  }
};

/// Rooms in the home whose rent is left out, though the relief doesn't cover it.
bool HasRentAboveRelief(const GatheredYear& year);

// Each fills its part of the situation, in this order.
void GatherIncomeAndDeductions(GatheredYear& year);
void GatherReliefs(GatheredYear& year);
void GatherAllowances(GatheredYear& year);
void GatherNotes(GatheredYear& year);
