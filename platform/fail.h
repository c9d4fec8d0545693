#pragma once

/// Gives up with a sentence for the user.
[[noreturn]] inline void Fail(const QString& sentence) { throw std::runtime_error(sentence.toStdString()); }
