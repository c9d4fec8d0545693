#pragma once

#include <QString>
#include <algorithm>
#include <concepts>
#include <stdexcept>
#include <string>
#include <string_view>

/// Whom a figure is for: "SELF", "SPOUSE", "BOTH", "JOINT" for what the couple has together, or "RELATIVE". Taken from
/// its text in any letter case; a text that names nobody is refused, or it would count everybody's rows.
class Who {
 public:
  constexpr Who(const char* text) : text_(Known(text)) {}
  Who(const QString& text) : Who(text.toUtf8().constData()) {}

  /// In capitals.
  QString Text() const { return QString::fromLatin1(text_.data(), qsizetype(text_.size())); }
  operator QString() const { return Text(); }

  bool operator==(const Who&) const = default;
  /// Not for a row's column SELF, which may name nobody: compare that with Text().
  template <std::same_as<QString> Owner>
  bool operator==(const Owner&) const = delete;

 private:
  static constexpr std::string_view Known(std::string_view text) {
    const auto isLetter = [](char capital, char letter) { return letter == capital || letter == capital - 'A' + 'a'; };
    for (const std::string_view known : {"SELF", "SPOUSE", "BOTH", "JOINT", "RELATIVE"})
      if (std::ranges::equal(known, text, isLetter)) return known;
    throw std::invalid_argument('"' + std::string(text) + "\" names none of the couple.");
  }

  std::string_view text_;
};
