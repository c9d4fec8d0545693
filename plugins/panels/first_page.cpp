/*
 * Fills and lays out the taxpayer's details, the declaration and the agent's details. The client
 * comes from the run's details, the practice from its own table and the address to return to from
 * the tax office. Columns are copied to boxes by position, mostly with one string serving as both
 * column and box names, so the order of names in a string matters.
 */
#include "common/cgt_functions.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// Takes the row on which the newly opened table stands, without a search. Each call opens the
// table again.
Row PracticeOf(const PageRun& run) { return OpenWholeTable("PRACTICE", run.client.database)->Current(); }

// Gives one value for each named column, in the order of the names, so that the values can be
// matched with a list of boxes of the same length.
Values ValuesOf(const Row& row, const QString& columns) {
  Values values;
  for (const QString& column : NamesOf(columns)) values << row.Get(column);
  return values;
}

void FillTaxpayer(PageRun& run) {
  const char* const copied = "CHRISTIAN SURNAME TAXNO PHONE TI_CODE";
  run.SetEach(copied, ValuesOf(run.details, copied));
  run.Set("NAME", Joined(run.details, "CHRISTIAN SURNAME"));
  const char* const address = "ADDRESS ADDRESS2 ADDRESS3 ADDRESS4";
  // Four address boxes take either the client's four address lines or the practice's name and
  // three lines. Both lists must have four names, since PRACTICE goes to ADDRESS, PRACTAD1 to
  // ADDRESS2 and so on.
  run.SetEach(address, run.returnsToClient ? ValuesOf(run.details, address)
                                           : ValuesOf(PracticeOf(run), "PRACTICE PRACTAD1 PRACTAD2 PRACTAD3"));
  const Row office = run.TaxOffice();
  const char* const officeAddress = "TI_ADDR1 TI_ADDR2 TI_ADDR3 TI_ADDR4";
  // One box holds both the office's name and its location; the address lines follow in boxes named
  // like their columns.
  run.Mark("TI_NAME", Joined(office, "TI_NAME TI_LOCN"));
  run.MarkEach(officeAddress, ValuesOf(office, officeAddress));
}

// One row that passes IsDisposal is enough for the tick; no such row sets the box to false.
void FillDeclaration(PageRun& run) { run.Set("DISPOSAL", !run.RowsOf("DISPOSAL", IsDisposal).empty()); }

// The three names are both columns of the practice and boxes of the panel, so renaming a box here
// would also change the column that is read.
void FillAgent(PageRun& run) {
  const char* const agent = "PRACTICE PRACTPHONE TAIN";
  run.MarkEach(agent, ValuesOf(PracticeOf(run), agent));
}

}  // namespace

// The five lines of the return address are the joined office name and the four address boxes, each
// with its own height in the list.
Panel Taxpayer() {
  return {
      "Return of income, charges and capital gains",
      FillTaxpayer,
      {Words("For the year ended 5 April {2}", 24, 88, 700).Size(16),
       Words("With the claim for allowances and reliefs. All amounts are in Irish pounds.", 24, 118, 700).Size(9),
       Text("RSI number, to be quoted in all correspondence", "TAXNO", 280, 153, 160).Size(12),
       Text("Name", "NAME", 82, 201, 358).Size(11),
       Text("Address", "ADDRESS ADDRESS2 ADDRESS3 ADDRESS4", 82, {221, 241, 261, 281}, 358).Size(11),
       Text("Return to", "TI_NAME TI_ADDR1 TI_ADDR2 TI_ADDR3 TI_ADDR4", 96, {347, 364, 381, 398, 415}, 344).Size(9)}};
}

// DISPOSAL is the one box that FillDeclaration sets. The numbers in braces are places in the text
// for values that this function does not supply.
Panel Declaration() {
  return {
      "Declaration",
      FillDeclaration,
      {Words("The return is due by 31 January {3}. Where a panel has too little room, it refers to a schedule that "
             "is attached and forms part of the return.",
             24, 510, 640)
           .Size(9),
       Tick("Tick if the return includes an expression of doubt", "EXPREDOUBT", 588, 567),
       Tick("Tick if a chargeable asset was disposed of in the year", "DISPOSAL", 521, 600),
       Words("I declare that, to the best of my knowledge and belief, this form contains a correct return of all "
             "the sources of my income and of the amount from each source in the year ended 5 April {2}, of all "
             "disposals and acquisitions of chargeable assets in that year, and that all the particulars given as "
             "regards allowances, reliefs and outgoings are correctly stated.",
             24, 680, 640)
           .Size(10),
       Blank("Signature", 160, 790, 360), Blank("Date", 160, 830, 160), Blank("Capacity of signatory", 160, 870, 360)}};
}

// REF_NO does not come from FillAgent; it is the same box that Reference shows at the head of a
// page.
Panel Agent() {
  return {"Agent",
          FillAgent,
          {Text("Name", "PRACTICE", 32, 1044, 232).Size(11).Above(),
           Text("Client's reference", "REF_NO", 276, 1044, 118).Size(10).Above(),
           Text("Telephone", "PRACTPHONE", 406, 1044, 142).Size(10).Above(),
           Text("TAIN", "TAIN", 560, 1044, 110).Size(10).Above()}};
}

}  // namespace scanned
