/*
 * Decides which MENU columns belong to an entry. For most tables the schema answers, but one
 * MAR_STAT row holds the data of several sections, so each of those is tested by its own fields.
 */
#include "common/section_marks.h"

#include "common/schema.h"

namespace {
struct SectionOfStatus {
  QStringList columns;
  bool (*hasData)(const Row& status);
};

const SectionOfStatus kOfStatus[] = {
    {{u"PER_DETAIL"_s}, [](const Row& status) { return !status.IsEmpty("CL_DOB"); }},
    {{u"MAINTPAY"_s},
     [](const Row& status) { return status.Number("MAN_PAID") > 0 || status.Number("MANSPPAID") > 0; }},
    {{u"MAINTREC"_s, u"CASE4"_s},
     [](const Row& status) { return status.Number("MAN_REC") > 0 || status.Number("MANSPREC") > 0; }},
    {{u"RENT_PAY"_s}, [](const Row& status) { return !status.IsEmpty("RENT_AD1"); }},
};
}  // namespace

QStringList MarksOf(const QString& table, const Row* entry) {
  if (table != u"MAR_STAT") return Schema::MenuColumnsOf(table);
  QStringList marks;
  for (const auto& [columns, hasData] : kOfStatus) {
    // With MAN_PAID 0 and MANSPPAID 500, MAINTPAY is marked; either amount is enough.
    if (!entry || hasData(*entry)) marks += columns;
  }
  return marks;
}
