/*
 * Collects the findings of a check under their codes, joins them into one text, and tests the
 * check letter of PPS numbers.
 */
#include "returnforms/ros/frame/findings.h"

namespace ros {

void Findings::If(bool isWrong, const QString& text) { RunOnIf(isWrong, text + '\n'); }

void Findings::RunOnIf(bool isWrong, const QString& text) {
  if (!isWrong) return;
  static const QRegularExpression choice(R"(\{([^|}]*)\|([^}]*)\})"), code(R"(\((\d{5})\))");
  constexpr int kAfterAllCodes = 100000;
  QString told = text;
  // Done before the code is looked for, as the choice may decide it: "({10705|10706})" sorts under
  // 10706 for the spouse.
  if (person_) told.replace("%1", person_->word).replace(choice, person_->isSpouse ? "\\2" : "\\1");
  // A text without a code gets 0 and comes first; equal codes keep the order in which they were
  // found.
  texts_.emplace(isByCode_ ? code.match(told).captured(1).toInt() : kAfterAllCodes, told);
}

QString Findings::Text() const {
  QString all;
  for (const auto& [code, text] : texts_) all += text;
  return all;
}

bool IsValidPpsNumber(const QString& text) {
  constexpr int kDigits = 7;
  if (text.size() <= kDigits) return false;
  int sum = 0;
  for (int i = 0; i < kDigits; ++i) {
    if (text[i] < u'0' || text[i] > u'9') return false;
    // The weights run from 8 down to 2: 1234567 gives 112, and 112 % 23 is 20, the letter T.
    sum += text[i].digitValue() * (kDigits + 1 - i);
  }
  const char letter = "WABCDEFGHIJKLMNOPQRSTUV"[sum % 23];
  return text[kDigits] == QChar(letter) || text[kDigits] == QChar(letter).toLower();
}

}  // namespace ros
