// The practice's partners, managers and seniors.
#include "windows/code_table.h"

using namespace fields;

// One description serves three tables that differ only in their names. The initials are the key
// and set the order. They are also given as clientColumn, for clients refer to these people by
// initials, as the reports do when they read PART_INIT from a client. The word is used in the
// captions with an s added, so it must form its plural that way: "Partner" gives "Maintain Table
// of Practice Partners".
static CodeTable People(const char* className, const QString& word, const QString& table, const QString& initials,
                        const QString& name) {
  return {
      .className = className,
      .window = {.caption = "Maintain Table of Practice " + word + 's',
                 .table = table,
                 .scope = Scope::Practice,
                 .order = initials,
                 .grid = {{initials, word + " Initials"}, {name, word + " Name"}},
                 .details = {Edit(initials, word + " Initials:").Upper().Named("editInitials"),
                             Edit(name, word + " Name:").Named("editName")}},
      .search = {.orders = {{word + " &Initials", initials, initials, "editSearchInitials"},
                            {word + " &Name", name, name, "editSearchName"}}},
      .key = initials,
      .keyWord = "initials",
      .word = word,
      .clientColumn = initials,
      .checksKeyAtOnce = true,
  };
}

static const CodeTableClass kPartners(People("TfrmPartner", "Partner", "PARTNER", "PART_INIT", "PART_NAME"));
static const CodeTableClass kManagers(People("TfrmManager", "Manager", "MANAGER", "MAN_INIT", "MAN_NAME"));
static const CodeTableClass kSeniors(People("TfrmSenior", "Senior", "SENIOR", "SEN_INIT", "SEN_NAME"));
