/*
 * Builds the panels that identify the taxpayer, the tax office and the agent, and the declaration
 * to be signed. Most texts are given as functions, because the queries and ReturnParam are read
 * only when a page is filled. ReturnParam then makes the choices: the client's address or the
 * practice's for letters, the local office or the Collector General, and whether the residence is
 * printed.
 */
#include "returnforms/panels/addresses.h"

namespace {

/// A column of the first row. The query isn't open yet while the table of boxes is made.
BoxFigure Text(const OrvoQueryPtr& from, const char* column) {
  // The query pointer is captured by reference and so looked up at each call; a copy made now
  // would keep the state from before the query was opened. The column's text must live as long as
  // the box, as a literal does.
  return [&from, column] { return from->FieldByName(column).Text(); };
}
BoxFigure Practice(const char* column) { return Text(PRACTICEQuery, column); }

QString Name() {
  return GENINFOQuery->FieldByName("CHRISTIAN").Text() + ' ' + GENINFOQuery->FieldByName("SURNAME").Text();
}

// An AddressChoice of 1 takes the client's column; any other value takes the practice's.
BoxFigure ReturnAddress(const char* ofClient, const char* ofPractice) {
  return Either([] { return ReturnParam.AddressChoice == 1; }, Text(GENINFOQuery, ofClient), Practice(ofPractice));
}

// Without a text for the Collector General the line appears for the local office only; with one it
// stands in both cases and the flag picks the text. fromUtf8 turns a null pointer into an empty
// string, so the line can be made before the pointer is tested.
Box OfficeLine(const char* caption, const char* field, const char* column, const char* ofCollectorGeneral) {
  const auto isLocal = [] { return !ReturnParam.UseCollectorGeneral; };
  const Box line{caption, field, "", Stands::Left,
                 Either(isLocal, Text(TAXINSPQuery, column), Always(QString::fromUtf8(ofCollectorGeneral)))};
  return ofCollectorGeneral ? line : OnlyIf(isLocal, line);
}

}  // namespace

// The practice's name takes the first line of its address, so the columns shift by one: ADDRESS2
// is paired with PRACTAD1.
BoxPanel Taxpayer() {
  return {.heading = "Taxpayer",
          .boxes = {{"Name", "NAME", "", Stands::Left, Name},
                    {"Address for correspondence", "ADDRESS", "", Stands::Left, ReturnAddress("ADDRESS", "PRACTICE")},
                    {"", "ADDRESS2", "", Stands::Left, ReturnAddress("ADDRESS2", "PRACTAD1")},
                    {"", "ADDRESS3", "", Stands::Left, ReturnAddress("ADDRESS3", "PRACTAD2")},
                    {"", "ADDRESS4", "", Stands::Left, ReturnAddress("ADDRESS4", "PRACTAD3")}},
          .columns = ""};
}

BoxPanel TaxpayerAndResidence() {
  return With(Taxpayer(), {{"Main residence", "RESAdd1", "", Stands::Left, OfResidence("ADDRESS")},
                           {"", "RESAdd2", "", Stands::Left, OfResidence("ADDRESS2")},
                           {"", "RESAdd3", "", Stands::Left, OfResidence("ADDRESS3")},
                           {"", "RESAdd4", "", Stands::Left, OfResidence("ADDRESS4")}});
}

// Reads the same columns of GENINFOQuery as the client's address in Taxpayer, and gives an empty
// text when the residence isn't to be printed.
BoxFigure OfResidence(const char* column) {
  return [column] { return ReturnParam.PrintResidence ? GENINFOQuery->FieldByName(column).Text() : ""; };
}

// The spouse's number is looked up only when the client has none; if both are missing, the result
// is empty.
QString GetEmployerRegistrationNumber() {
  const QString number = LookupFieldByOwner("SELF", P_SALPENQuery, "EMPREG");
  return number.isEmpty() ? LookupFieldByOwner("SPOUSE", P_SALPENQuery, "EMPREG") : number;
}

// The entries count by position: name, district, then four lines of address.
BoxPanel TaxOffice(const OfficeAddress& collectorGeneral) {
  return {.heading = "Tax office",
          .boxes = {OfficeLine("Name", "TAXNAME", "TI_NAME", collectorGeneral[0]),
                    OfficeLine("District", "TAXINSPEC", "TI_LOCN", collectorGeneral[1]),
                    OfficeLine("Address", "TAXADD1", "TI_ADDR1", collectorGeneral[2]),
                    OfficeLine("", "TAXADD2", "TI_ADDR2", collectorGeneral[3]),
                    OfficeLine("", "TAXADD3", "TI_ADDR3", collectorGeneral[4]),
                    OfficeLine("", "TAXADD4", "TI_ADDR4", collectorGeneral[5])},
          .columns = ""};
}

// Comes from TAXINSPQuery even when the Collector General is chosen, unlike the lines of
// TaxOffice.
Box CollectionDistrict() { return {"Collection district", "GCD", "", Stands::Left, Text(TAXINSPQuery, "GCD")}; }

BoxPanel TaxAgent() {
  return {.heading = "Tax agent",
          .boxes = {{"Name", "PRACTICE", "", Stands::Left, Practice("PRACTICE")},
                    {"Telephone", "PRACTPHONE", "", Stands::Left, Practice("PRACTPHONE")},
                    {"Tax adviser identification number (TAIN)", "TAIN", "", Stands::Left, Practice("TAIN")}},
          .columns = ""};
}

BoxPanel Declaration() {
  return {
      .heading = "Declaration",
      .boxes = {{"Signature and date", ""}},
      .columns = "",
      .note =
          "I declare that, to the best of my knowledge and belief, this return is correct and complete, as the Taxes "
          "Consolidation Act 1997 requires."};
}
