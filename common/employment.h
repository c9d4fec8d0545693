#pragma once

#include "common/client_year.h"
#include "common/records.h"

// Add the employers of a client's year to a list: Irish, United Kingdom and other countries.
void ListScheduleEEmployers(const ClientYear& client, QStringList& list);
void ListUKEmployers(const ClientYear& client, QStringList& list);
void ListForeignEmployers(const ClientYear& client, QStringList& list);

/// The share of a car's value that is taxable at a business mileage; 0 when the year has no band for it.
double CarBenefitPercent(int businessMiles, const QString& taxYear, const QString& database);
/// The share of earnings up to which premiums for a pension of one's own are relieved at an age (sections 787 and 787E
/// TCA 1997).
double RetirementShare(int age, bool specifiedOccupation, const TLiaParaRec& figures);
/// The per cent of pay up to which contributions to an employer's scheme are (section 774): the same as above, but up
/// to 2001 one for every age.
int PensionReliefPercent(const TLiaParaRec& figures, int age);
/// The first share as a per cent.
int PrsaAgePercent(int age, bool specifiedOccupation, const TLiaParaRec& figures);

/// The medical insurers with their codes in the Revenue Online Service, where they have one.
inline constexpr std::pair<const char*, int> kMedicalInsurers[] = {
    {"BUPA Ireland", 1},
    {"CIE Clerical Staff Hospital Fund", 2},
    {"ESB Marina Staff Medical Provident Fund", 3},
    {"ESB Staff Medical Provident Fund", 4},
    {"HSBC Group Medical Scheme", 5},
    {"Irish Life Assurance plc Medical Aid Society", 6},
    {"Irish life Assurance plc Outdoor Staff Benevolent Fund", 7},
    {"Lotus Development Ireland Medical Benefits Society", 8},
    {"Motorola Medical Aid Society", 9},
    {"New Ireland/Irish National Staff Benevolent Fund", 10},
    {"Prison Officers Medical Aid Society", 11},
    {"Saville Medical Benefits Society", 12},
    {"St Pauls Garda Medical Aid Society", 13},
    {"Sun Alliance Insurance Co.", 14},
    {"The Goulding Voluntary Medical Scheme", 15},
    {"Transport Hospital Fund", 16},
    {"Viking Ireland Medical Benefits Society", 17},
    {"Vivas Health", 0},
    {"Voluntary Health Insurance (VHI)", 18},
    {"Xilinx Medical Benefits Society", 19},
};
/// Their names, as a list offers them.
QStringList FillMedicalInsurers();
