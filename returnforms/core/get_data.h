#pragma once

#include "common/orvo_query.h"
#include "returnforms/core/f11_param.h"

// The data of the return that is being made: its block, and one query for each table that a page may read. Pages, box
// functions and ROS files read it from here; one return is made at a time.

extern TF11Param ReturnParam;
extern QDate ReturnYearStart;
extern QDate ReturnYearEnd;

/// The client's rows of the year, but the whole of PRACTICE and FEDEDAYS. A query is null when the client's menu has no
/// such section; sums and look-ups take that for no rows.
extern OrvoQueryPtr PRACTICEQuery, GENINFOQuery, TAXINSPQuery, DISPOSALQuery, TRADEQuery, PROPERTYQuery, C5CAPALLQuery,
    P_ITI_INQuery, P_UNTAXQuery, HOUSE_KQuery, P_DREL_DQuery, P_SALPENQuery, P_MAN_COQuery, P_INDUCQuery, ANNUITQuery,
    PEXPENSEQuery, P_CAPALLQuery, SSUP_ANNQuery, P_CARQuery, P_SHARESQuery, P_ACCOMQuery, P_PRE_LOQuery, P_OTHERQuery,
    P_INC_SEQuery, P_INC_ADQuery, P_INC_REQuery, P_EMPLOYQuery, P_TRADEQuery, P_RENTINQuery, P_OTHERIQuery,
    P_GB_NIQuery, D_SHARESQuery, P_OC_INQuery, P_OC_TRAQuery, P_OC_RIQuery, P_OC_EMPQuery, P_OC_OTHQuery, P_OC_DISQuery,
    P_DISTRIQuery, P_RESTQuery, EARNINGQuery, P_PRO_INQuery, P_DEVLNDQuery, P_BRIDGEQuery, PMEDICALQuery, P_RETIRQuery,
    P_OTH_OUQuery, P_PAY_REQuery, P_DREL_MQuery, ALARMQuery, SERVICEQuery, PPER_INSQuery, SCHOOLSQuery, COLLEGQuery,
    GIFTSQuery, P_EXPANDQuery, P_SIGNIFQuery, FE_DEDQuery, ACCINFOQuery, HEALTHEXQuery, TAX1Query, SPORTSQuery,
    PRSAQuery, P_COVEQuery, FEDEDAYSQuery, P_CHILDRQuery, REMITQuery, ASSET_DBQuery, TRADEUQuery, COMP_PARQuery,
    ALLOWANCQuery, EXEMPTQuery, FOREXEMTQuery, UKEXEMPTQuery, CGT_SUMQuery;

void OpenReturnData(const TF11Param& param);
/// Runs on every way out of a return; the private folder with the client's pages goes with it.
void CloseReturnData();

/// A file of this return in its private folder: no other return's pages can slip in.
QString ReturnFile(const QString& name);
