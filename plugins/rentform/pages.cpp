/*
 * Describes the two scanned pages of Form Rent 1 and exports the calls that show them. An export
 * goes through Show, which finds the tax year and hands the form to Produce. The first panel of
 * page 1 carries the fill for the whole page, so the other panels only place boxes whose values it
 * has already marked. Page 2 holds fixed wording and blanks and needs no data.
 */
#include "common/box_rows.h"
#include "platform/tables/database.h"
#include "plugins/engine/output.h"
#include "plugins/forms.h"

namespace scanned {
namespace {

// Marks every column of the claim under its own name, so a box on page 1 that is named after a
// column needs no further code. The rest of the function handles what does not map one to one: the
// tax office, the landlord's details and the ticks.
void FillClaim(PageRun& run) {
  const Row claim = ReadBoxRow(run.client, "RENTFORM1_1");
  const ColumnList columns = DatabaseAt(run.client.database)->ColumnsOf("RENTFORM1_1");
  for (const Column& column : columns->All()) run.Mark(column.name, claim.Get(column.name));
  run.Mark("TI_LOCN", run.TaxOffice().Get("TI_LOCN"));
  // The same four columns serve a landlord or an agency, and LLAGENCY decides which panel shows
  // them. When it is set, LNAME goes to LNAME_2 and LNAME_1 gets no mark; otherwise it is the
  // other way round.
  for (const char* column : {"LNAME", "LAD1", "LAD2", "LAD3"})
    run.Mark(QString(column) + (claim.Logical("LLAGENCY") ? "_2" : "_1"), claim.Get(column));
  // The ticks are named after what the row holds; older rows spell one kind of home with two p.
  run.Mark("QRImage" + claim.Text("TENANCY"), true);
  // Both spellings end at the box QRImageAppartment: Apartment gains a letter here, while
  // Appartment does not contain the searched text and passes unchanged. Correcting the name of the
  // box alone would lose the tick.
  run.Mark("QRImage" + claim.Text("RENT_DESC").replace("Apartment", "Appartment"), true);
}

// The landlord's address has three boxes on two lines: the second, 182 wide from 267, ends at 449,
// and the third follows beside it at 459. The agency's address has a line for each box.
FormPage Page1() {
  FormPage page{
      .panels = {
          {"Claim for relief for rent paid for private accommodation",
           FillClaim,
           {Text("Name", "NAME", 162, 117, 196),
            Text("Address of the rented home", "RENT_AD1 RENT_AD2 RENT_AD3", 162, {141, 162, 186}, 196),
            Text("Address for letters", "ADDRESS ADDRESS2 ADDRESS3 ADDRESS4", 458, {117, 141, 162, 186}, 227),
            Date("Date of birth", "CL_DOBDAY CL_DOBMON CL_DOBYEAR", {180, 216, 255}, 222),
            Letters("Employer's registered number", "EMP_REGNO", {513, 536, 559, 582, 605, 628, 651, 673}, 218),
            Letters("PPS number", "TAXNO", {161, 184, 207, 230, 252, 275, 298, 320}, 254),
            Text("Tax office", "TI_LOCN", 169, 296, 189), Text("Employer's unit number", "EMP_UNITNO", 169, 336, 60)}},
          {"Rent paid to the landlord",
           nullptr,
           {Text("Landlord's name", "LNAME_1", 267, 411, 418),
            Text("Address", "LAD1_1 LAD2_1 LAD3_1", {267, 267, 459}, {434, 456}, {418, 182, 226})}},
          {"Rent paid to an agency",
           nullptr,
           {Text("Name of the agency", "LNAME_2", 267, 528, 418),
            Text("Address", "LAD1_2 LAD2_2 LAD3_2", 267, {552, 574, 596}, 418)}},
          {"The tenancy",
           nullptr,
           {Letters("Tax reference of the landlord or agency", "LLTAXNO", {344, 366, 389, 411, 434, 457, 479, 501},
                    638),
            Text("Rent paid in the year", "PREVIOUS", 344, 698, 100),
            Tick("Rent is payable: weekly", "QRImageWeekly", 263, 757, 15),
            Tick("Fortnightly", "QRImageFortnightly", 375, 757, 15), Tick("Monthly", "QRImageMonthly", 487, 757, 15),
            Tick("Yearly", "QRImageYearly", 602, 757, 15), Text("The tenancy began on", "TEN_DATE", 191, 795, 85),
            Text("If it has ended, on", "TEN_EDATE", 600, 795, 85)}},
          {"The accommodation",
           nullptr,
           {Tick("It is a: house", "QRImageHouse", 263, 896, 15), Tick("Apartment", "QRImageAppartment", 375, 896, 15),
            Tick("Bedsitter", "QRImageBedsitter", 488, 896, 15), Tick("Flat", "QRImageFlat", 602, 896, 15),
            Tick("Other", "QRImageOther", 716, 896, 15),
            Text("Number of tenants who pay rent", "NO_RP_TEN", 286, 927, 40)}}}};
  // One size for every item of this page, set at the end so that no item above has to state it. It
  // overwrites a size given to a single item, so an exception would have to come after this loop.
  for (Panel& panel : page.panels) {
    for (Item& item : panel.items) item.size = 9;
  }
  return page;
}

// No panel has a fill function, and the blanks are completed by hand. The size is set on the two
// texts themselves, as the loop of Page1 does not reach this page.
FormPage Page2() {
  return {
      .panels = {{"Declaration",
                  nullptr,
                  {Words("I declare that all the particulars given on this form are correct to the best of my "
                         "knowledge and belief, and that the rent was paid for my sole or main residence.",
                         24, 96, 680)
                       .Size(10),
                   Blank("Signature", 160, 160, 360), Blank("Date", 160, 200, 160), Blank("Telephone", 160, 240, 160)}},
                 {"Notes",
                  nullptr,
                  {Words("Send this form to your tax office. Keep the landlord's receipts for the rent: you may be "
                         "asked for them. Tell the tax office when the tenancy ends.",
                         24, 320, 680)
                       .Size(10)}}}};
}

// The tax year comes from the tag, looked up for the claim table, and not from the year that the
// exports receive and ignore.
void Show(int page, const QString& refNo, quint8 preview, const QString& yearTag) {
  Produce(FormRent1(), page,
          {.refNo = refNo, .preview = preview, .taxYear = Database::Tag("RENTFORM1_1", yearTag).yearCode});
}

}  // namespace

// Built on the first call and shared from then on. Pages are asked for by number, counted from 1,
// so their order in the list matters.
const FormYear& FormRent1() {
  static const FormYear form{
      .title = "Form Rent 1", .picture = "RENT1_#.BMP", .followsOffsets = false, .pages = {Page1(), Page2()}};
  return form;
}

}  // namespace scanned

// The unnamed parameters are part of the signature that callers use and must stay, although
// nothing reads them.
FORM_EXPORT showRENT1_1(int /*printer*/, const QString& refNo, const QString& /*taxYear*/, quint8 preview,
                        const QString& yearTag) {
  scanned::Show(1, refNo, preview, yearTag);
}

// Takes the same arguments as the call for page 1, so a caller can treat both pages alike.
FORM_EXPORT showRENT1_2(int /*printer*/, const QString& refNo, const QString& /*taxYear*/, quint8 preview,
                        const QString& yearTag) {
  scanned::Show(2, refNo, preview, yearTag);
}
