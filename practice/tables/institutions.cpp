// The names that the entry windows offer in their lists. Their rows copy a name, so deleting it here changes none.
#include "windows/code_table.h"

using namespace fields;

namespace {

// Describes a window for a table that holds little more than names. The one key column is shown in
// the grid, edited, searched and used for the order, so a table that keeps its names elsewhere
// needs only another key.
CodeTable Names(const char* className, const QString& caption, const QString& table, const QString& word,
                const QString& key = "NAME") {
  return {
      .className = className,
      .window = {.caption = caption,
                 .table = table,
                 .scope = Scope::Practice,
                 .order = key,
                 .grid = {{key, "Name"}},
                 .details = {Edit(key, "Name:").Named("editName")}},
      .search = {"Search for Name:", {{"&Name", key, key, "editSearchName"}}},
      .key = key,
      .keyWord = "Name",
      .word = word,
  };
}

// Extends the window of Names by an address and, unless told otherwise, a short name. DESC is the
// key here, because NAME holds the short name in these tables.
CodeTable Institutions(const char* className, const QString& plural, const QString& table, const QString& word,
                       bool hasShortName = true) {
  CodeTable codes = Names(className, "Maintain Table of " + plural, table, word, "DESC");
  // The number makes both the column and its caption: "3" gives ADDR3 under "Address 3".
  for (const QString line : {"1", "2", "3", "4"}) codes.window.grid.push_back({"ADDR" + line, "Address " + line});
  codes.window.details.push_back(Lines("Address:", {"ADDR1", "ADDR2", "ADDR3", "ADDR4"}));
  if (hasShortName) codes.window.details.push_back(Edit("NAME", "Short Name:").Named("EditShortName"));
  return codes;
}

// The class name is what a window is opened by, so it must stay as it is even when the captions
// change. The last two tables pass no key and so go by NAME.
const CodeTableClass kTables[]{
    CodeTableClass(Institutions("TfrmBanks", "Banks", "FININST", "Bank")),
    CodeTableClass(Institutions("TfrmBuildSoc", "Building Societies", "BUILD", "Building Society")),
    CodeTableClass(Institutions("TfrmLifeAssurance", "Life Assurance Companies", "LIFE", "Life Assurance Company")),
    CodeTableClass(Institutions("TfrmLocalAuthor", "Local Authorities", "LOCAL", "Local Authority", false)),
    CodeTableClass(Names("TfrmBusinessType", "Maintain Table of Business Types", "BTYPE", "Business Type")),
    CodeTableClass(Names("TfrmGovermentStocks", "Goverment Stocks", "GOV_ST", "Business Type")),
};

}  // namespace
