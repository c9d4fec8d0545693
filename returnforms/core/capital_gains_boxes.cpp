/*
 * Gives the capital gains figures and ticks of a return from the rows of disposals, and the final
 * tax from the year's computation. Sums and ticks for a person go through SumDisposals and
 * HasDisposal, while ApplyCgtAnnualExemption changes gains that its caller has already worked out.
 */
#include "returnforms/core/capital_gains_boxes.h"

#include "common/cgt_functions.h"
#include "computation/tax_results.h"

namespace {

double SumDisposals(const char* column, Who who) { return SumByOwner(column, DISPOSALQuery, who); }
bool HasDisposal(const char* filter, Who who) { return CountByOwnerFiltered(DISPOSALQuery, who, filter) > 0; }

/// Below 0 when the client has paid too much.
double FinalTax() { return SumClientYear(ReturnParam.TheClientYear(), "TAX1", "FIN_TAX", "BOTH"); }

}  // namespace

double SumForeignLifePolicyGains(Who who) {
  return SumByOwnerFiltered("AMOUNT", DISPOSALQuery, IsDisposalOfForeignLifePolicy, who);
}

double SumNetGainsAtRate(Who who, int rate) {
  // The earlier losses are added back on each row, then taken off once, at rate 20, for all of the
  // person's disposals. Rows at 20 that net 750 after adding back, with earlier losses of 50 there
  // and 30 at another rate, give 670.
  const auto net = [](const Row& row) {
    return row.Number("AMOUNT") - row.Number("CY_CLAIM") - row.Number("BFCLAIM") + EarlierLossClaimed(row);
  };
  const Condition filter = AllOf(IsDisposalOfOtherClass, QString("RATE = %1").arg(rate));
  const double earlierLosses = rate == 20 ? SumByOwner(EarlierLossClaimed, DISPOSALQuery, who) : 0;
  return SumByOwnerFiltered(net, DISPOSALQuery, filter, who) - earlierLosses;
}

QString GetCgtRate() { return LookupFieldByFilter(DISPOSALQuery, "RATE", "RATE > 0"); }

double SumRolledOverGainTax(Who who) {
  // A charge of 5,000 at an RRATE of 20 gives 1,000.
  const auto tax = [](const Row& row) { return row.Number("ROLLCHG") / 100 * row.Number("RRATE"); };
  return SumClientYear(ReturnParam.TheClientYear(), "DISPOSAL", tax, who);
}

void ApplyCgtAnnualExemption(Who who, double& gains, double& gainsAtOtherRate) {
  const bool isRos = ReturnParam.OutputMode == ReturnOutput::Ros;
  gains -= ReturnParam.TaxYear == "2001" ? CgtExemptionOf(DISPOSALQuery, who, kCgtExemptionOf2001)
                                         : CalcCgtAnnualExemption(DISPOSALQuery, who, isRos);
  // Uses the gains after the exemption: with an exemption of 1,000, gains of 600 and 900 become
  // -400 and 500. If the first stay at 0 or above, the second don't change.
  gainsAtOtherRate += std::min(gains, 0.0);
}

// These sums don't look at the relief's tick, which is a column of its own.
double SumRetirementReliefOutsideFamilyConsideration(Who who) { return SumDisposals("RETROF_C", who); }
double SumRetirementReliefWithinFamilyConsideration(Who who) { return SumDisposals("RETRWF_C", who); }
double SumOtherReliefConsideration(Who who) { return SumDisposals("OTHREL_C", who); }
double SumPprReliefConsideration(Who who) { return SumDisposals("PPRCON", who); }
double SumRolloverConsiderationReinvested(Who who) { return SumDisposals("ROLLCON", who); }
bool TickRetirementReliefOutsideFamily(Who who) { return HasDisposal("RETROF = TRUE", who); }
bool TickRetirementReliefWithinFamily(Who who) { return HasDisposal("RETRWF = TRUE", who); }
bool TickOtherRelief(Who who) { return HasDisposal("OTHREL = TRUE", who); }
bool TickPprRelief(Who who) { return HasDisposal("PPRREL = TRUE", who); }
bool TickRolloverRelief(Who who) { return HasDisposal("ROLLREL = TRUE", who); }
QString GetDisposalOtherReliefDescription(Who who) {
  return GetOnlyText("OTHDESC", DISPOSALQuery, "OTHREL = TRUE", who, "Various");
}

bool TickMarketValueAcquisition(Who who) { return HasDisposal("MVCAD = TRUE", who); }
bool TickConnectedPartyAcquisition(Who who) { return HasDisposal("ABCPNAL = TRUE", who); }
bool TickConnectedPartyDisposal(Who who) { return HasDisposal("DBCPNAL = TRUE", who); }

bool HasFinalTax() { return IsTaxComputed(ReturnParam.TheClientYear()); }
// One of the two is always 0: a final tax of -250 is 0 due and 250 overpaid. At exactly 0 both
// are, so only HasFinalTax tells whether there was a computation.
double CalcFinalTaxDue() { return std::max(0.0, FinalTax()); }
double CalcFinalTaxOverpaid() { return std::max(0.0, -FinalTax()); }
