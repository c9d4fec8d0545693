#include "common/sums.h"
#include "returnforms/core/return_pages.h"

// Who makes the return, and where it goes.

namespace {

/// A column of the first row. The query isn't open yet while the table of boxes is made.
BoxFigure Text(const OrvoQueryPtr& from, const char* column) {
  return [&from, column](Who) { return from->FieldByName(column).Text(); };
}
BoxFigure Practice(const char* column) { return Text(PRACTICEQuery, column); }

BoxFigure ReturnAddress(const char* ofClient, const char* ofPractice) {
  return [=](Who) {
    return ReturnParam.AddressChoice == 1 ? GENINFOQuery->FieldByName(ofClient).Text()
                                          : PRACTICEQuery->FieldByName(ofPractice).Text();
  };
}

/// Left off the page unless the user asked for the main residence.
BoxFigure Residence(const char* column) {
  return [column](Who) { return ReturnParam.PrintResidence ? GENINFOQuery->FieldByName(column).Text() : ""; };
}

/// The first trade's address, whoever's it is.
BoxFigure Business(const char* column) {
  return [column](Who) { return LookupFieldByOwner("BOTH", TRADEQuery, column); };
}

BoxFigure TaxOffice(const char* column, const char* ofCollectorGeneral) {
  return [=](Who) {
    return ReturnParam.UseCollectorGeneral ? QString::fromUtf8(ofCollectorGeneral)
                                           : TAXINSPQuery->FieldByName(column).Text();
  };
}

void TaxOfficeLocation(PageRun& run) {
  if (!ReturnParam.UseCollectorGeneral) run.Set("TAXINSPEC", TAXINSPQuery->FieldByName("TI_LOCN").Text());
}

const BoxPanels kBoxes{
    {.heading = "Taxpayer",
     .boxes = {{"Name", "NAME", "", Stands::Left,
                [](Who) {
                  return GENINFOQuery->FieldByName("CHRISTIAN").Text() + ' ' +
                         GENINFOQuery->FieldByName("SURNAME").Text();
                }},
               {"Address for correspondence", "ADDRESS", "", Stands::Left, ReturnAddress("ADDRESS", "PRACTICE")},
               {"", "ADDRESS2", "", Stands::Left, ReturnAddress("ADDRESS2", "PRACTAD1")},
               {"", "ADDRESS3", "", Stands::Left, ReturnAddress("ADDRESS3", "PRACTAD2")},
               {"", "ADDRESS4", "", Stands::Left, ReturnAddress("ADDRESS4", "PRACTAD3")},
               {"Main residence", "RESAdd1", "", Stands::Left, Residence("ADDRESS")},
               {"", "RESAdd2", "", Stands::Left, Residence("ADDRESS2")},
               {"", "RESAdd3", "", Stands::Left, Residence("ADDRESS3")},
               {"", "RESAdd4", "", Stands::Left, Residence("ADDRESS4")},
               {"Telephone", "TEL", "", Stands::Left, Residence("PHONE")},
               {"Business address", "BusAdd1", "", Stands::Left, Business("AD1")},
               {"", "BusAdd2", "", Stands::Left, Business("AD2")},
               {"", "BusAdd3", "", Stands::Left, Business("AD3")},
               {"", "BusAdd4"}},
     .columns = ""},
    {.heading = "Tax office",
     .boxes = {{"Name", "TAXNAME", "", Stands::Left, TaxOffice("TI_NAME", "Office of the Revenue Commissioners,")},
               {"District", "TAXINSPEC", "", Stands::Left, TaxOfficeLocation},
               {"Address", "TAXADD1", "", Stands::Left, TaxOffice("TI_ADDR1", "Collector-General’s Division,")},
               {"", "TAXADD2", "", Stands::Left, TaxOffice("TI_ADDR2", "PO Box 354,")},
               {"", "TAXADD3", "", Stands::Left, TaxOffice("TI_ADDR3", "Limerick")},
               {"", "TAXADD4", "", Stands::Left, TaxOffice("TI_ADDR4", "")},
               {"Collection district", "GCD", "", Stands::Left, Text(TAXINSPQuery, "GCD")}},
     .columns = ""},
    {.heading = "Tax agent",
     .boxes = {{"Name", "PRACTICE", "", Stands::Left, Practice("PRACTICE")},
               {"Telephone", "PRACTPHONE", "", Stands::Left, Practice("PRACTPHONE")},
               {"Tax adviser identification number (TAIN)", "TAIN", "", Stands::Left, Practice("TAIN")}},
     .columns = ""},
    {.heading = "This return",
     .boxes = {{"Contains an expression of doubt", "EXPDOUBT", "", Fmt::Tick,
                [](Who) { return ReturnParam.ExpressionOfDoubt; }},
               {"Contains chargeable gains", "CGT", "", Fmt::Tick,
                [](Who) { return CountByOwner(DISPOSALQuery, "BOTH") > 0; }}},
     .columns = ""},
    {.heading = "Declaration",
     .boxes = {{"Signature and date", ""}},
     .columns = "",
     .note =
         "I declare that, to the best of my knowledge and belief, this return is correct and complete, as the Taxes "
         "Consolidation Act 1997 requires."},
};

ReturnPage Page1(const char* year, const char* name) {
  return {.form = ReturnForm::Form11,
          .page = 1,
          .year = year,
          .templateName = name,
          .title = "Income tax return",
          .fields = "W TAXNO REF_NO BCODE",
          .panels = kBoxes,
          .writesText = true};
}

// Any other year shares the template of 2001; the later of the two lays it out.
const RegisterPages kRegistered{Page1("", "f1101p1.doc"),    Page1("2001", "f1101p1.doc"), Page1("2002", "P12002.doc"),
                                Page1("2003", "P12003.doc"), Page1("2004", "P12004.doc"),  Page1("2005", "P12005.doc")};

}  // namespace
