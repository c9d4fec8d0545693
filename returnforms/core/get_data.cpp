#include "returnforms/core/get_data.h"

#include "common/formats.h"
#include "common/tax_years.h"
#include "platform/files/paths.h"

TF11Param ReturnParam;
QDate ReturnYearStart;
QDate ReturnYearEnd;
OrvoQueryPtr PRACTICEQuery, GENINFOQuery, TAXINSPQuery, DISPOSALQuery, TRADEQuery, PROPERTYQuery, C5CAPALLQuery,
    P_ITI_INQuery, P_UNTAXQuery, HOUSE_KQuery, P_DREL_DQuery, P_SALPENQuery, P_MAN_COQuery, P_INDUCQuery, ANNUITQuery,
    PEXPENSEQuery, P_CAPALLQuery, SSUP_ANNQuery, P_CARQuery, P_SHARESQuery, P_ACCOMQuery, P_PRE_LOQuery, P_OTHERQuery,
    P_INC_SEQuery, P_INC_ADQuery, P_INC_REQuery, P_EMPLOYQuery, P_TRADEQuery, P_RENTINQuery, P_OTHERIQuery,
    P_GB_NIQuery, D_SHARESQuery, P_OC_INQuery, P_OC_TRAQuery, P_OC_RIQuery, P_OC_EMPQuery, P_OC_OTHQuery, P_OC_DISQuery,
    P_DISTRIQuery, P_RESTQuery, EARNINGQuery, P_PRO_INQuery, P_DEVLNDQuery, P_BRIDGEQuery, PMEDICALQuery, P_RETIRQuery,
    P_OTH_OUQuery, P_PAY_REQuery, P_DREL_MQuery, ALARMQuery, SERVICEQuery, PPER_INSQuery, SCHOOLSQuery, COLLEGQuery,
    GIFTSQuery, P_EXPANDQuery, P_SIGNIFQuery, FE_DEDQuery, ACCINFOQuery, HEALTHEXQuery, TAX1Query, SPORTSQuery,
    PRSAQuery, P_COVEQuery, FEDEDAYSQuery, P_CHILDRQuery, REMITQuery, ASSET_DBQuery, TRADEUQuery, COMP_PARQuery,
    ALLOWANCQuery, EXEMPTQuery, FOREXEMTQuery, UKEXEMPTQuery, CGT_SUMQuery;

namespace {

std::unique_ptr<QTemporaryDir> folder;

struct Slot {
  OrvoQueryPtr& query;
  const char* table;
  int TMenuRec::*section;     // opened when the menu has it; null for always
  std::set<int> pagesOf2001;  // opened only for these pages in that year
};

const Slot kSlots[] = {
    {PRACTICEQuery, "practice", nullptr, {1}},
    {GENINFOQuery, "geninfo", nullptr, {1}},
    {TAXINSPQuery, "TAXINSP", nullptr, {1}},
    {DISPOSALQuery, "DISPOSAL", &TMenuRec::CHAR_ASSET, {1, 10}},
    {TRADEQuery, "TRADE", &TMenuRec::CASE1_2, {1, 2, 3, 7, 9}},
    {PROPERTYQuery, "PROPERTY", &TMenuRec::CASE5, {3}},
    {C5CAPALLQuery, "C5CAPALL", &TMenuRec::CASE5, {}},
    {P_ITI_INQuery, "P_ITI_IN", &TMenuRec::IRE_TAXED, {3, 4, 9}},
    {P_UNTAXQuery, "P_UNTAX", &TMenuRec::CASE3_IRE, {3}},
    {HOUSE_KQuery, "HOUSE_K", &TMenuRec::H_KEEPER, {3, 8}},
    {P_DREL_DQuery, "P_DREL_D", &TMenuRec::DEP_TAX, {3}},
    {P_SALPENQuery, "P_SALPEN", &TMenuRec::SCH_E_INC, {4, 8, 9}},
    {P_MAN_COQuery, "P_MAN_CO", &TMenuRec::SCH_F, {4}},
    {P_INDUCQuery, "P_INDUC", &TMenuRec::NON_X_PAT, {4}},
    {ANNUITQuery, "ANNUIT", &TMenuRec::CASE4_ANNU, {4}},
    {PEXPENSEQuery, "PEXPENSE", &TMenuRec::X_EMP, {4}},
    {P_CAPALLQuery, "P_CAPALL", &TMenuRec::CAP_X, {4}},
    {SSUP_ANNQuery, "SSUP_ANN", &TMenuRec::PEN_CON, {4}},
    {P_CARQuery, "P_CAR", &TMenuRec::BIK_CAR, {4}},
    {P_SHARESQuery, "P_SHARES", &TMenuRec::BIK_SH_OPT, {4, 5}},
    {P_ACCOMQuery, "P_ACCOM", &TMenuRec::BIK_ACCOM, {4, 5}},
    {P_PRE_LOQuery, "P_PRE_LO", &TMenuRec::BIK_LOAN, {4, 5}},
    {P_OTHERQuery, "P_OTHER", &TMenuRec::BIK_OTHER, {4, 5}},
    {P_INC_SEQuery, "P_INC_SE", &TMenuRec::SET_ON_CH, {4}},
    {P_INC_ADQuery, "P_INC_AD", &TMenuRec::ADMIN_EST, {4}},
    {P_INC_REQuery, "P_INC_RE", &TMenuRec::INC_COV, {4}},
    {P_EMPLOYQuery, "P_EMPLOY", &TMenuRec::UK_EMP, {5, 9}},
    {P_TRADEQuery, "P_TRADE", &TMenuRec::UK_TRADE, {5}},
    {P_RENTINQuery, "P_RENTIN", &TMenuRec::UK_RENT, {5}},
    {P_OTHERIQuery, "P_OTHERI", &TMenuRec::UK_OTHER, {5}},
    {P_GB_NIQuery, "P_GB_NI", &TMenuRec::UK_INTER, {5}},
    {D_SHARESQuery, "D_SHARES", &TMenuRec::DESHARE, {5}},
    {P_OC_INQuery, "P_OC_IN", &TMenuRec::FOR_INT, {5, 6}},
    {P_OC_TRAQuery, "P_OC_TRA", &TMenuRec::FOR_TRADE, {5, 6}},
    {P_OC_RIQuery, "P_OC_RI", &TMenuRec::FOR_RENT, {5, 6}},
    {P_OC_EMPQuery, "P_OC_EMP", &TMenuRec::FOR_EMP, {5, 6, 9}},
    {P_OC_OTHQuery, "P_OC_OTH", &TMenuRec::FOR_OTH, {5, 6}},
    {P_OC_DISQuery, "P_OC_DIS", &TMenuRec::FOR_DIS, {5, 6}},
    {P_DISTRIQuery, "P_DISTRI", &TMenuRec::UK_DISTRI, {5}},
    {P_RESTQuery, "P_REST", nullptr, {5, 6}},
    {EARNINGQuery, "EARNING", &TMenuRec::OTH_EARN, {5}},
    {P_PRO_INQuery, "P_PRO_IN", &TMenuRec::OTH_PROF, {5}},
    {P_DEVLNDQuery, "P_DEVLND", &TMenuRec::DEV_LAND, {5}},
    {P_BRIDGEQuery, "P_Bridge", &TMenuRec::LO_INT, {7}},
    {PMEDICALQuery, "PMEDICAL", &TMenuRec::MED_INS, {7, 8}},
    {P_RETIRQuery, "P_RETIR", &TMenuRec::RE_ANNUE, {7}},
    {P_OTH_OUQuery, "P_OTH_OU", &TMenuRec::OTHER, {7}},
    {P_PAY_REQuery, "P_PAY_RE", &TMenuRec::NON_RES, {7}},
    {P_DREL_MQuery, "P_DREL_M", &TMenuRec::DEP_REL, {8}},
    {ALARMQuery, "ALARM", &TMenuRec::H_ALARM, {9}},
    {SERVICEQuery, "Service", &TMenuRec::S_CHAR, {9}},
    {PPER_INSQuery, "PPER_INS", &TMenuRec::PHI, {9}},
    {SCHOOLSQuery, "Schools", &TMenuRec::GIFT_SCH, {9}},
    {COLLEGQuery, "COLLEG", &TMenuRec::COL_FEE, {9}},
    {GIFTSQuery, "Gifts", &TMenuRec::GIFT2_3RD, {9}},
    {P_EXPANDQuery, "P_EXPAND", &TMenuRec::BES, {9}},
    {P_SIGNIFQuery, "P_SIGNIF", &TMenuRec::SIG_BIL, {9}},
    {FE_DEDQuery, "Fe_ded", &TMenuRec::FE_DED, {9}},
    {ACCINFOQuery, "ACCINFO", &TMenuRec::CASE1_2, {}},
    {HEALTHEXQuery, "HEALTHEX", &TMenuRec::UN_MED, {}},
    {TAX1Query, "TAX1", nullptr, {}},
    {SPORTSQuery, "SPORTS", &TMenuRec::SPORTSP, {}},
    {PRSAQuery, "PRSA", &TMenuRec::PRSA, {}},
    {P_COVEQuery, "P_COVE", &TMenuRec::DEEDCOV, {7}},
    {FEDEDAYSQuery, "FeDeDays", &TMenuRec::FE_DED, {}},
    {P_CHILDRQuery, "P_childr", &TMenuRec::Q_CHIL, {}},
    {REMITQuery, "REMIT", &TMenuRec::REMIT, {}},
    {ASSET_DBQuery, "Asset_db", &TMenuRec::CASE1_2, {}},
    {TRADEUQuery, "TradeU", &TMenuRec::TRADEU, {}},
    {COMP_PARQuery, "Comp_Par", nullptr, {}},
    {ALLOWANCQuery, "Allowanc", &TMenuRec::OTH_ALL, {}},
    {EXEMPTQuery, "Exempt", &TMenuRec::EXEMPT, {}},
    {FOREXEMTQuery, "forexemt", &TMenuRec::FOR_EXEM, {}},
    {UKEXEMPTQuery, "ukexempt", &TMenuRec::UK_EXEM, {}},
    {CGT_SUMQuery, "CGT_Sum", nullptr, {}},
};

OrvoQueryPtr Open(const QString& table) {
  const TF11Param& param = ReturnParam;
  if (table == "practice" || table == "FeDeDays") return OpenWholeTable(table, param.DataPath);
  if (table == "geninfo" || table == "TAXINSP") {
    auto query = std::make_unique<TOrvoQuery>(param.DataPath);
    if (table == "geninfo")
      query->SetTable(table, {{"REF_NO", param.RefNo}});
    else
      query->SetTable(table, {{"TI_CODE", GENINFOQuery->FieldByName("TI_CODE")}});
    query->Open();
    return query;
  }
  // From 2005 on the Revenue's figures of the year are kept elsewhere.
  const bool moved = table == "TAX1" && param.TaxYear >= "2005";
  return OpenClientYearQuery(moved ? "TAXADMIN" : table, param.RefNo, false, param.DataPath, param.TaxYear);
}

bool Needs(const Slot& slot) {
  const auto selected = [](int page) { return ReturnParam.PageSelected[page]; };
  if (slot.section && ReturnParam.MenuFlags.*slot.section == 0) return false;
  return ReturnParam.TaxYear != "2001" || std::any_of(slot.pagesOf2001.begin(), slot.pagesOf2001.end(), selected);
}

}  // namespace

void OpenReturnData(const TF11Param& param) {
  ReturnParam = param;
  RosOutputMode = param.OutputMode == ReturnOutput::Ros;
  folder = std::make_unique<QTemporaryDir>(Paths::WorkFolder() + "/return-XXXXXX");
  if (!folder->isValid()) {
    throw std::runtime_error("No folder for the return could be made: " + folder->errorString().toStdString());
  }
  TTaxYearTable years;
  Init_TaxYears(param.DataPath, param.TaxYear, years);
  ReturnYearStart = years.Selected().START_DATE;
  ReturnYearEnd = years.Selected().END_DATE;
  int opened = 0;
  for (const Slot& slot : kSlots) {
    slot.query = Needs(slot) ? Open(slot.table) : nullptr;
    if (++opened % 10 == 0 && param.ProgressBar) param.ProgressBar(ReturnProgress::Step);
  }
}

void CloseReturnData() {
  for (const Slot& slot : kSlots) slot.query.reset();
  folder.reset();
  RosOutputMode = false;
  ReturnParam = {};
}

QString ReturnFile(const QString& name) { return folder->filePath(name); }
