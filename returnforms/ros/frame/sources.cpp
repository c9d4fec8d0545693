/*
 * Gives the sections their data beside the box functions, and shows or holds back messages. The
 * answers are one shared copy, which stays as it is until LoadRosAnswers runs again, so that has
 * to come before a section reads them.
 */
#include "returnforms/ros/frame/sources.h"

#include "platform/files/paths.h"
#include "platform/forms/messages.h"

namespace ros {

namespace {

TROSDATA answers;

}  // namespace

QString RosFileLabel() { return ReturnYear() < 2004 ? "F1102" : "F11" + ReturnParam.TaxYear.right(2); }

const TROSDATA& RosAnswers() { return answers; }
void LoadRosAnswers() { answers = LoadRosDataRec(ReturnParam.TheClientYear()); }

bool IsRosTrialRun() { return ReturnYear() >= 2005 && QFile::exists(Paths::Resolve("c:\\debugsql")); }

void Notice(const QString& text) {
  if (!IsRosTrialRun()) ShowMessage(text);
}

// Only 0 is replaced and reported; any other code passes unchanged.
int InsurerOrBupa(int code, const QString& element) {
  constexpr int kBupa = 1;
  if (code == 0) Notice(element + ".insurer not found - defaulting to Bupa");
  return code == 0 ? kBupa : code;
}

std::vector<Row> RoomFor(int most, std::vector<Row> rows, const QString& notice) {
  if (std::ssize(rows) <= most) return rows;
  if (!notice.isEmpty()) Notice(notice);
  rows.resize(most);
  return rows;
}

QString JoinFilled(QStringList texts, const QString& separator) {
  // Trimming comes first so that blanks count as empty: "a", " " and "b" joined by ", " give "a,
  // b".
  for (QString& text : texts) text = text.trimmed();
  texts.removeAll(QString());
  return texts.join(separator);
}

std::optional<Value> FirstOf(const ReturnQuery& query, const QString& column) {
  if (!query || query->RecordCount() == 0) return {};
  return query->Rows().RowAt(0).Get(column);
}

}  // namespace ros
