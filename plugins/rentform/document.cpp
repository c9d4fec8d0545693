/*
 * Produces Form Rent 1 as a Word document. The work has two halves: WriteRent1Templates saves the
 * page layouts as template files with merge fields, and Rent1Doc later reads a client's claim,
 * merges its values into those templates, joins the two pages and delivers the result. The halves
 * meet only in the field names and the file names, so the FieldsOfPage functions and the FormPage
 * constants must be changed together, and the templates written again afterwards.
 */
#include "common/box_rows.h"
#include "common/formats.h"
#include "common/session.h"
#include "platform/files/paths.h"
#include "platform/word/deliver.h"
#include "platform/word/form_page.h"
#include "platform/word/mail_merge_array.h"
#include "plugins/engine/output.h"
#include "plugins/forms.h"

namespace {

/// Merge fields in the order of their table. A field without a value is not set.
using Fields = std::vector<std::pair<const char*, std::optional<QString>>>;

// The text is an ordinary argument and is built even when the condition fails, so it must be an
// expression that is harmless for an empty value.
std::optional<QString> If(bool holds, const QString& text = "X") { return holds ? std::optional(text) : std::nullopt; }

// Gathers the values of the first page from the client's details, the marital status record and
// the claim row. Text fields are set even when their text is empty, while those wrapped in If stay
// out of the merge altogether when their condition fails.
Fields FieldsOfPage1(const scanned::PageRun& run, const Row& claim) {
  // The status and landlord ticks compare whole strings. Divorced shares the tick of Separated,
  // and Single Parent that of Single; a text that matches none leaves all ticks of its group
  // unset.
  const TMarStatRec& status = run.status;
  const QString tenancy = claim.Text("TENANCY");
  // Joined with slashes, so 4, 6 and 1950 become 4/6/1950. The year alone decides whether the date
  // is merged, whatever the day and month hold.
  const QStringList birth{claim.Text("CL_DOBDAY"), claim.Text("CL_DOBMON"), claim.Text("CL_DOBYEAR")};
  // The number is stored one character to a box, and the boxes are strung together in the order of
  // their names. An empty box adds nothing, so the characters after it close up.
  QString landlordsNumber;
  for (const QString& box : scanned::NamesOf(scanned::EightBoxes("LLTAXNO"))) landlordsNumber += claim.Text(box);
  return {{"TAXNO", run.details.Text("TAXNO")},
          {"GCD", run.TaxOffice().Text("GCD") + ' '},
          {"DOB", If(!claim.IsEmpty("CL_DOBYEAR"), birth.join('/'))},
          {"YR_CLAIM", run.client.taxYear},
          {"SINGLE", If(status.STAT == "Single" || status.STAT == "Single Parent")},
          {"MARRIED", If(status.STAT == "Married")},
          {"SEPERATED", If(status.STAT == "Separated" || status.STAT == "Divorced")},
          {"WIDOW", If(status.STAT == "Widowed")},
          {"NAME", claim.Text("NAME")},
          {"ADDRESS", claim.Text("RENT_AD1")},
          {"ADDRESS2", claim.Text("RENT_AD2")},
          {"ADDRESS3", claim.Text("RENT_AD3")},
          {"CORRESPONDENCE", If(status.USE_RENT)},
          {"PRIVATE", If(status.RENT_TYPE == "Private Landlord")},
          {"BUSINESS", If(status.RENT_TYPE == "Business")},
          {"AGENT", If(status.RENT_TYPE == "Agent")},
          {"NONRES", If(status.RENT_TYPE == "Non-res Landlord")},
          {"L_NAME", claim.Text("LNAME")},
          {"L_PPS", landlordsNumber},
          {"L_ADDRESS", claim.Text("LAD1")},
          {"L_ADDRESS2", If(!claim.IsEmpty("LAD2"), ", " + claim.Text("LAD2"))},
          {"L_ADDRESS3", If(!claim.IsEmpty("LAD3"), ", " + claim.Text("LAD3"))},
          {"T_DATE", claim.Text("TEN_DATE")},
          {"T_EDATE", claim.Text("TEN_EDATE")},
          {"PAYABLE", claim.Text("PREVIOUS")},
          {"WEEKLY", If(tenancy == "Weekly")},
          {"FORTNIGHTLY", If(tenancy == "Fortnightly")},
          {"MONTHLY", If(tenancy == "Monthly")},
          {"YEARLY", If(tenancy == "Yearly")},
          {"SORT_CODE", status.SORT_CODE},
          {"ACCOUNT_NO", status.ACCOUNT}};
}

// The date is the day on which the document is made, not one stored with the claim, so producing
// it again later prints another date.
Fields FieldsOfPage2(const scanned::PageRun& run, const Row& claim) {
  return {{"DATE", DateToText(QDate::currentDate())},
          {"NAME", claim.Text("NAME")},
          {"ADDRESS", claim.Text("RENT_AD1")},
          {"ADDRESS2", claim.Text("RENT_AD2")},
          {"ADDRESS3", claim.Text("RENT_AD3")},
          {"PHONE", run.status.R_PHONE},
          {"EMAIL", run.status.R_EMAIL}};
}

// Merges one set of values into one template and returns the finished page. The table has a single
// row, since a claim yields a single copy.
WordDocument Merged(const QString& templateName, const Fields& fields) {
  QStringList names;
  // The table needs the name of every field, including those without a value, so the names are
  // collected before the values are looked at.
  for (const auto& field : fields) names << field.first;
  TMailMergeArray table;
  table.TemplateFolder = "forms";
  table.TemplateName = templateName;
  table.SetFieldNames(names);
  table.AddRow();
  // A field without a value is skipped here, though its name was announced above. That is how an
  // unticked box differs from one filled with an empty text.
  for (const auto& [name, value] : fields) {
    if (value) table.SetValue(name, *value);
  }
  // The folder gets a unique name, so two merges running at once do not write to the same file. It
  // is deleted with its contents when this function returns; the document is opened before that,
  // and nothing may go back to the file afterwards.
  const QTemporaryDir folder(Paths::WorkFolder() + "/rent1-XXXXXX");
  table.MergeAndSave(folder.filePath(templateName));
  return WordDocument::Open(folder.filePath(templateName));
}

// One column without a heading, for panels with a single value to a line. It must stay above the
// two pages, because constants of a file are initialised in the order of their definition and the
// pages use this one.
const QStringList kOneColumn{QString()};

// The names in the lines are merge fields and must match FieldsOfPage1 letter for letter, the
// spelling SEPERATED included. In the tick panels the headings and the fields run in the same
// order, so Widowed stands over WIDOW. The three parts of the landlord's address share a line
// without separators here, because FieldsOfPage1 puts a comma and a space before the second and
// third part when they exist.
const FormPage kPage1{
    .form = "Form Rent 1",
    .title = "Claim for relief for rent paid",
    .page = 1,
    .reference = {{"PPS No.", "TAXNO"}, {"Tax district", "GCD"}},
    .panels = {{"The tenant",
                kOneColumn,
                {{"Name", {"NAME"}, FormLine::Text},
                 {"Date of birth", {"DOB"}, FormLine::Short},
                 {"Year of the claim", {"YR_CLAIM"}, FormLine::Short}}},
               {"Personal status",
                {"Single", "Married", "Separated", "Widowed"},
                {{"Status", {"SINGLE", "MARRIED", "SEPERATED", "WIDOW"}, FormLine::Tick}}},
               {"The rented home",
                kOneColumn,
                {{"Address", {"ADDRESS"}, FormLine::Text},
                 {"", {"ADDRESS2"}, FormLine::Text},
                 {"", {"ADDRESS3"}, FormLine::Text},
                 {"Send letters to this address", {"CORRESPONDENCE"}, FormLine::Tick}}},
               {"Who receives the rent",
                {"Private landlord", "Business", "Agent", "Non-resident"},
                {{"Paid to", {"PRIVATE", "BUSINESS", "AGENT", "NONRES"}, FormLine::Tick}}},
               {"The landlord or agent",
                kOneColumn,
                {{"Name", {"L_NAME"}, FormLine::Text},
                 {"Address", {"L_ADDRESS/L_ADDRESS2/L_ADDRESS3"}, FormLine::Text},
                 {"PPS or tax reference number", {"L_PPS"}, FormLine::Short}}},
               {"The tenancy",
                kOneColumn,
                {{"It began on", {"T_DATE"}, FormLine::Short},
                 {"If it has ended, on", {"T_EDATE"}, FormLine::Short},
                 {"Rent paid in the year", {"PAYABLE"}}}},
               {"How the rent is payable",
                {"Weekly", "Fortnightly", "Monthly", "Yearly"},
                {{"Payable", {"WEEKLY", "FORTNIGHTLY", "MONTHLY", "YEARLY"}, FormLine::Tick}}},
               {"Bank account for a refund",
                kOneColumn,
                {{"Sort code", {"SORT_CODE"}, FormLine::Short}, {"Account number", {"ACCOUNT_NO"}, FormLine::Short}}}}};

// The signature line names no field and so stays blank for the pen. Name and address repeat those
// of the first page under the same field names, which works because each page is merged on its
// own.
const FormPage kPage2{
    .form = "Form Rent 1",
    .title = "Declaration",
    .page = 2,
    .panels = {
        {"Declaration",
         kOneColumn,
         {{"Signature"}, {"Date", {"DATE"}, FormLine::Short}},
         "I declare that all the particulars given on this form are correct to the best of my knowledge and belief."},
        {"How to reach you",
         kOneColumn,
         {{"Name", {"NAME"}, FormLine::Text},
          {"Address", {"ADDRESS"}, FormLine::Text},
          {"", {"ADDRESS2"}, FormLine::Text},
          {"", {"ADDRESS3"}, FormLine::Text},
          {"Telephone", {"PHONE"}, FormLine::Text},
          {"E-mail", {"EMAIL"}, FormLine::Text}}}}};

}  // namespace

void scanned::WriteRent1Templates(const QString& folder) {
  QDir().mkpath(folder);
  // The leading colons are needed: inside a function of scanned the plain name would find the
  // FormPage of the scanned forms, which is another type.
  for (const ::FormPage* page : {&kPage1, &kPage2}) {
    // The page number completes the name, giving Rent1p1.doc and Rent1p2.doc, the names that
    // Rent1Doc asks for.
    const QString path = folder + QString("/Rent1p%1.doc").arg(page->page);
    QFile::remove(path);  // a template that was merged is read-only
    SetFormPage(*page).Save(path);
  }
}

/// What goes wrong is the caller's to tell.
FORM_EXPORT Rent1Doc(const QString& refNo, const QString& taxYear) {
  // The run supplies client, status and tax office. It is set up with the same FormRent1 that
  // draws the scanned pages, though no page of that form is drawn here.
  const scanned::PageRun run(scanned::FormRent1(), {refNo, taxYear, session.DBConnectStr});
  const Row claim = ReadBoxRow(run.client, "RENTFORM1_1");
  const std::vector pages{Merged("Rent1p1.doc", FieldsOfPage1(run, claim)),
                          Merged("Rent1p2.doc", FieldsOfPage2(run, claim))};
  // The file name carries the reference but not the year, so documents of one client for two years
  // are given the same path.
  DeliverDocument(JoinDocuments(pages, WordDocument::Open("forms\\MainF11.doc")),
                  "C:\\temp\\Rent1-" + CleanFileName(refNo) + ".doc");
}
