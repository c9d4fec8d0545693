#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/family.h"

// Marital status, and the circumstances on which allowances and levies depend.

namespace {

Box Question(const char* caption, const char* self, const char* spouse, const BoxFigure& answer) {
  return {caption, self, spouse, Fmt::YesNoIf, answer};
}

QString Shareholding(Who who) {
  const int count = CountDirectorshipsOver15Percent(who);
  return count == 1 ? GetDirectorShareholdingOver15Percent(who) : count > 1 ? "Multiple" : "None";
}

const BoxPanels kBoxes{
    MaritalStatusAndSpouse(),
    {.heading = "Personal details",
     .boxes = {Question("Aged 65 or over", "TWO1/TWO2", "TWO3/TWO4", GetDateOfBirthIfAged65),
               {"Date of birth, if so", "E13", "E14", Stands::Centre, GetDateOfBirthIfAged65},
               Question("Director who holds more than 15% of the company", "N43/N44", "N45/N46",
                        CountDirectorshipsOver15Percent),
               {"Per cent of its shares held", "N13", "N14", Stands::Centre, Shareholding},
               Question("Farmer", "N15/N31", "N16/N32", TickFarmer),
               Question("Exempt from PRSI", "TWO5/TWO6", "TWO7/TWO8",
                        Status(&TMarStatRec::SECLAIMEXE, &TMarStatRec::SPCLAIMEXE)),
               {"Reason for the exemption", "N17", "N21", Stands::Left,
                Either(GetPrsiExemptionType, GetPrsiExemptionType, Always("None"))},
               Question("Medical card holder", "N29/N33", "N30/N34",
                        Status(&TMarStatRec::S_MEDHOLD, &TMarStatRec::SP_MEDHOLD))}},
    {.heading = "Residence",
     .boxes = {Question("Not resident in the State", "N35/N36", "N37/N38",
                        Status(&TMarStatRec::NONRES_S, &TMarStatRec::NONRES_SP)),
               Question("Irish citizen, not ordinarily resident in the State", "N27/N39", "N28/N40",
                        Status(&TMarStatRec::S_NSTAT, &TMarStatRec::SP_NSTAT)),
               Question("Not domiciled in the State", "N25/N41", "N26/N42",
                        Status(&TMarStatRec::S_INSTATE, &TMarStatRec::SP_INSTATE))}},
};

const RegisterPages kRegistered{
    Form11Page(2, "2002", "Personal and marital status", kBoxes, "TWO9 TWO10"),
    Form11Page(2, "2003", "Personal and marital status", kBoxes, "TWO9 TWO10"),
};

}  // namespace
