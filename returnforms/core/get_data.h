#pragma once

#include "common/orvo_query.h"
#include "returnforms/core/f11_param.h"

// The data of the return that is being made: its block, and one query for each table that a page may read. Pages, box
// functions and ROS files read it from here; one return is made at a time.

extern TF11Param ReturnParam;
extern QDate ReturnYearStart;
extern QDate ReturnYearEnd;

void OpenReturnData(const TF11Param& param);
/// Runs on every way out of a return; the private folder with the client's pages goes with it.
void CloseReturnData();
/// A file of this return in its private folder: no other return's pages can slip in.
QString ReturnFile(const QString& name);

/// The client's rows of the year in one table, open while a return is made. Null when the client's menu has no such
/// section; sums and look-ups take that for no rows.
class ReturnQuery : public OrvoQueryPtr {
 public:
  /// A table without a menu section is always open.
  ReturnQuery(const char* table, int TMenuRec::*section);

 private:
  friend void OpenReturnData(const TF11Param& param);
  bool IsNeeded() const;

  QString table_;
  int TMenuRec::*section_;
};

inline ReturnQuery PRACTICEQuery("practice", nullptr);
inline ReturnQuery GENINFOQuery("geninfo", nullptr);
inline ReturnQuery TAXINSPQuery("TAXINSP", nullptr);
inline ReturnQuery DISPOSALQuery("DISPOSAL", &TMenuRec::CHAR_ASSET);
inline ReturnQuery TRADEQuery("TRADE", &TMenuRec::CASE1_2);
inline ReturnQuery PROPERTYQuery("PROPERTY", &TMenuRec::CASE5);
inline ReturnQuery C5CAPALLQuery("C5CAPALL", &TMenuRec::CASE5);
inline ReturnQuery P_ITI_INQuery("P_ITI_IN", &TMenuRec::IRE_TAXED);
inline ReturnQuery P_UNTAXQuery("P_UNTAX", &TMenuRec::CASE3_IRE);
inline ReturnQuery HOUSE_KQuery("HOUSE_K", &TMenuRec::H_KEEPER);
inline ReturnQuery P_DREL_DQuery("P_DREL_D", &TMenuRec::DEP_TAX);
inline ReturnQuery P_SALPENQuery("P_SALPEN", &TMenuRec::SCH_E_INC);
inline ReturnQuery P_MAN_COQuery("P_MAN_CO", &TMenuRec::SCH_F);
inline ReturnQuery P_INDUCQuery("P_INDUC", &TMenuRec::NON_X_PAT);
inline ReturnQuery ANNUITQuery("ANNUIT", &TMenuRec::CASE4_ANNU);
inline ReturnQuery PEXPENSEQuery("PEXPENSE", &TMenuRec::X_EMP);
inline ReturnQuery P_CAPALLQuery("P_CAPALL", &TMenuRec::CAP_X);
inline ReturnQuery SSUP_ANNQuery("SSUP_ANN", &TMenuRec::PEN_CON);
inline ReturnQuery P_CARQuery("P_CAR", &TMenuRec::BIK_CAR);
inline ReturnQuery P_SHARESQuery("P_SHARES", &TMenuRec::BIK_SH_OPT);
inline ReturnQuery P_ACCOMQuery("P_ACCOM", &TMenuRec::BIK_ACCOM);
inline ReturnQuery P_PRE_LOQuery("P_PRE_LO", &TMenuRec::BIK_LOAN);
inline ReturnQuery P_OTHERQuery("P_OTHER", &TMenuRec::BIK_OTHER);
inline ReturnQuery P_INC_SEQuery("P_INC_SE", &TMenuRec::SET_ON_CH);
inline ReturnQuery P_INC_ADQuery("P_INC_AD", &TMenuRec::ADMIN_EST);
inline ReturnQuery P_INC_REQuery("P_INC_RE", &TMenuRec::INC_COV);
inline ReturnQuery P_EMPLOYQuery("P_EMPLOY", &TMenuRec::UK_EMP);
inline ReturnQuery P_TRADEQuery("P_TRADE", &TMenuRec::UK_TRADE);
inline ReturnQuery P_RENTINQuery("P_RENTIN", &TMenuRec::UK_RENT);
inline ReturnQuery P_OTHERIQuery("P_OTHERI", &TMenuRec::UK_OTHER);
inline ReturnQuery P_GB_NIQuery("P_GB_NI", &TMenuRec::UK_INTER);
inline ReturnQuery D_SHARESQuery("D_SHARES", &TMenuRec::DESHARE);
inline ReturnQuery P_OC_INQuery("P_OC_IN", &TMenuRec::FOR_INT);
inline ReturnQuery P_OC_TRAQuery("P_OC_TRA", &TMenuRec::FOR_TRADE);
inline ReturnQuery P_OC_RIQuery("P_OC_RI", &TMenuRec::FOR_RENT);
inline ReturnQuery P_OC_EMPQuery("P_OC_EMP", &TMenuRec::FOR_EMP);
inline ReturnQuery P_OC_OTHQuery("P_OC_OTH", &TMenuRec::FOR_OTH);
inline ReturnQuery P_OC_DISQuery("P_OC_DIS", &TMenuRec::FOR_DIS);
inline ReturnQuery P_DISTRIQuery("P_DISTRI", &TMenuRec::UK_DISTRI);
inline ReturnQuery P_RESTQuery("P_REST", nullptr);
inline ReturnQuery EARNINGQuery("EARNING", &TMenuRec::OTH_EARN);
inline ReturnQuery P_PRO_INQuery("P_PRO_IN", &TMenuRec::OTH_PROF);
inline ReturnQuery P_DEVLNDQuery("P_DEVLND", &TMenuRec::DEV_LAND);
inline ReturnQuery P_BRIDGEQuery("P_Bridge", &TMenuRec::LO_INT);
inline ReturnQuery PMEDICALQuery("PMEDICAL", &TMenuRec::MED_INS);
inline ReturnQuery P_RETIRQuery("P_RETIR", &TMenuRec::RE_ANNUE);
inline ReturnQuery P_OTH_OUQuery("P_OTH_OU", &TMenuRec::OTHER);
inline ReturnQuery P_PAY_REQuery("P_PAY_RE", &TMenuRec::NON_RES);
inline ReturnQuery P_DREL_MQuery("P_DREL_M", &TMenuRec::DEP_REL);
inline ReturnQuery ALARMQuery("ALARM", &TMenuRec::H_ALARM);
inline ReturnQuery SERVICEQuery("Service", &TMenuRec::S_CHAR);
inline ReturnQuery PPER_INSQuery("PPER_INS", &TMenuRec::PHI);
inline ReturnQuery SCHOOLSQuery("Schools", &TMenuRec::GIFT_SCH);
inline ReturnQuery COLLEGQuery("COLLEG", &TMenuRec::COL_FEE);
inline ReturnQuery GIFTSQuery("Gifts", &TMenuRec::GIFT2_3RD);
inline ReturnQuery P_EXPANDQuery("P_EXPAND", &TMenuRec::BES);
inline ReturnQuery P_SIGNIFQuery("P_SIGNIF", &TMenuRec::SIG_BIL);
inline ReturnQuery FE_DEDQuery("Fe_ded", &TMenuRec::FE_DED);
inline ReturnQuery ACCINFOQuery("ACCINFO", &TMenuRec::CASE1_2);
inline ReturnQuery HEALTHEXQuery("HEALTHEX", &TMenuRec::UN_MED);
inline ReturnQuery TAX1Query("TAX1", nullptr);
inline ReturnQuery SPORTSQuery("SPORTS", &TMenuRec::SPORTSP);
inline ReturnQuery PRSAQuery("PRSA", &TMenuRec::PRSA);
inline ReturnQuery P_COVEQuery("P_COVE", &TMenuRec::DEEDCOV);
inline ReturnQuery FEDEDAYSQuery("FeDeDays", &TMenuRec::FE_DED);
inline ReturnQuery P_CHILDRQuery("P_childr", &TMenuRec::Q_CHIL);
inline ReturnQuery REMITQuery("REMIT", &TMenuRec::REMIT);
inline ReturnQuery ASSET_DBQuery("Asset_db", &TMenuRec::CASE1_2);
inline ReturnQuery TRADEUQuery("TradeU", &TMenuRec::TRADEU);
inline ReturnQuery COMP_PARQuery("Comp_Par", nullptr);
inline ReturnQuery ALLOWANCQuery("Allowanc", &TMenuRec::OTH_ALL);
inline ReturnQuery EXEMPTQuery("Exempt", &TMenuRec::EXEMPT);
inline ReturnQuery FOREXEMTQuery("forexemt", &TMenuRec::FOR_EXEM);
inline ReturnQuery UKEXEMPTQuery("ukexempt", &TMenuRec::UK_EXEM);
inline ReturnQuery CGT_SUMQuery("CGT_Sum", nullptr);
