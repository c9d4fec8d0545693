/*
 * Adds up what a person or a couple pays in maintenance, other annual payments and deeds of
 * covenant. Maintenance comes from the marital status record by way of MaintenanceOf, the other
 * two from the rows of their own queries. The totals and GetOtherChargesDetails are built from the
 * functions for the single kinds, so a change to one of those shows in them too.
 */
#include "returnforms/core/charge_boxes.h"

#include "common/formats.h"
#include "facts/maintenance.h"
#include "facts/reliefs.h"

namespace {

/// What one of the couple pays a separated spouse.
struct Maintenance {
  MaintenancePayment paid;
  QDate date;
  QString payee;
  QString address;
};

Maintenance OfClient() {
  const TMarStatRec& status = ReturnParam.MarStat;
  return {MaintenancePaidBy("SELF", status), status.MANP_DATE, status.MSNAME, status.MSADD1};
}
Maintenance OfSpouse() {
  const TMarStatRec& status = ReturnParam.MarStat;
  return {MaintenancePaidBy("SPOUSE", status), status.MANPS_DATE, status.MSPNAME, status.MSPADD1};
}
// Never empty, so callers may take front() unasked. Whoever is neither "SELF" nor "SPOUSE" gets
// both records, the client's first, which makes front() the client's for a couple.
std::vector<Maintenance> MaintenanceOf(Who who) {
  if (who == "SELF") return {OfClient()};
  if (who == "SPOUSE") return {OfSpouse()};
  return {OfClient(), OfSpouse()};
}

double SumOutgoings(const Condition& filter, Who who) {
  return SumByOwnerFiltered("GROSS", P_OTH_OUQuery, filter, who);
}
// The text goes between quotes into the filter, so it has to match RELAT to the letter and can't
// have an apostrophe.
double SumCovenants(const char* beneficiary, Who who) {
  return SumByOwnerFiltered("AMOUNT", P_COVEQuery, QString("RELAT = '%1'").arg(beneficiary), who);
}

}  // namespace

double GetMaintenancePaid(Who who) {
  double paid = 0;
  for (const Maintenance& maintenance : MaintenanceOf(who)) paid += maintenance.paid.amount;
  return paid;
}
QString GetMaintenancePaymentDate(Who who) { return DateToText(MaintenanceOf(who).front().date); }
bool IsMaintenancePaidNetOfTax(Who who) {
  return std::ranges::any_of(MaintenanceOf(who), [](const Maintenance& one) { return one.paid.WasTaxed(); });
}

// Each payment is grossed up by itself at the standard rate before adding, as one of a couple may
// have deducted tax and the other not.
double CalcMaintenancePaidGross(Who who) {
  double gross = 0;
  for (const Maintenance& one : MaintenanceOf(who)) gross += one.paid.Gross(ReturnParam.LiaPara.STAND_RATE);
  return gross;
}

double SumOtherOutgoingsGross(Who who) { return SumByOwner("GROSS", P_OTH_OUQuery, who); }
// This and the next split the same rows by one condition, so together they make
// SumOtherOutgoingsGross.
double SumOtherOutgoingsGrossTaxDeducted(Who who) { return SumOutgoings(IsPaidAfterTax, who); }
double SumOtherOutgoingsGrossNotTaxDeducted(Who who) { return SumOutgoings(Not(IsPaidAfterTax), who); }
QString GetOtherOutgoingDate(Who who) { return GetOnlyText("DATE", P_OTH_OUQuery, {}, who); }
double SumPaymentsToNonResidentsGross(Who who) { return SumByOwner("GROSS", P_PAY_REQuery, who); }

int CountCovenants(Who who) { return CountByOwner(P_COVEQuery, who); }
double SumCovenantPayments(Who who) { return SumByOwner("AMOUNT", P_COVEQuery, who); }
double SumCovenantsForPersonsOver65(Who who) { return SumCovenants("Persons Aged 65 or Over", who); }
double SumCovenantsForIncapacitatedPersons(Who who) { return SumCovenants("Incapacitated Person", who); }
double SumCovenantsForIncapacitatedMinors(Who who) { return SumCovenants("Incapacitated Minor", who); }
bool CovenantsToMinorOfOthers(Who who) {
  // The sum is asked first: without such a covenant the lookup finds no "Parent" either, and the
  // answer would be yes. RELAT is the kind of beneficiary, RELATION the tie to the payer.
  return SumCovenantsForIncapacitatedMinors(who) > 0 &&
         LookupFieldByFilterAndOwner(P_COVEQuery, "RELATION", "RELAT = 'Incapacitated Minor'", who) != "Parent";
}
QString GetCovenantee(Who who) { return LookupFieldByOwner(who, P_COVEQuery, "COVENTEE"); }
QString GetCovenantDate(Who who) { return LookupFieldByOwner(who, P_COVEQuery, "DATE_D"); }
QString GetCovenantRelation(Who who) { return LookupFieldByOwner(who, P_COVEQuery, "RELATION"); }

double CalcTotalChargesPaid(Who who) {
  return CalcMaintenancePaidGross(who) + SumOtherOutgoingsGross(who) + SumCovenantPayments(who);
}
double CalcChargesPaidNotTaxDeducted(Who who) {
  // Maintenance and covenants count here in full. With maintenance of 1,000, covenants of 300 and
  // other payments of 500, of which 200 were taxed, this is 1,600; SumChargesPaidTaxDeducted has
  // the 200 that are left of the total of 1,800.
  return CalcMaintenancePaidGross(who) + SumOtherOutgoingsGrossNotTaxDeducted(who) + SumCovenantPayments(who);
}
bool TickChargesPaidNetOfTax(Who who) {
  return IsMaintenancePaidNetOfTax(who) || CountByOwnerFiltered(P_OTH_OUQuery, who, IsPaidAfterTax) > 0;
}

TOtherCharges GetOtherChargesDetails(Who who) {
  const bool paysMaintenance = CalcMaintenancePaidGross(who) > 0;
  const bool paysOthers = SumOtherOutgoingsGross(who) > 0;
  const bool paysCovenants = SumCovenantPayments(who) > 0;
  TOtherCharges charges;
  charges.Amount = FormatAmountOrNone(CalcTotalChargesPaid(who));
  // The bools add up to the number of kinds paid. From here on at most one of them is true, so the
  // order of the branches doesn't matter. With none, the amount alone is set.
  if (paysMaintenance + paysOthers + paysCovenants > 1) {
    charges.Kind = "Other Charges";
    charges.Payee = charges.Address = charges.Relation = "Various";
  } else if (paysCovenants) {
    charges.Kind = "Deeds";
    charges.Payee = "Various";
    // Several deeds leave the payee "Various", and the address and relation empty.
    if (CountCovenants(who) == 1) {
      const auto text = [&](const char* column) { return LookupFieldByOwner(who, P_COVEQuery, column); };
      charges.Payee = GetCovenantee(who);
      charges.Address = text("AD1") + ' ' + text("AD2") + ' ' + text("AD3");
      charges.Relation = GetCovenantRelation(who);
    }
  } else if (paysOthers) {
    charges.Kind = "Other Charges";
    charges.Payee = LookupFieldByOwner(who, P_OTH_OUQuery, "PAIDTO");
  } else if (paysMaintenance) {
    const Maintenance maintenance = MaintenanceOf(who).front();
    charges.Kind = who == "SELF" ? "Maint Payment" : "Maintenance Payment";
    charges.Payee = maintenance.payee;
    charges.Address = maintenance.address;
  }
  return charges;
}
