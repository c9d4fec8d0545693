#pragma once

/// What a number of the system's errors means, for the end of a sentence.
QString SystemReason(int error);

/// Opens the file, unless it is open, and writes all of the bytes. Answers why it couldn't, for the end of a sentence.
[[nodiscard]] std::optional<QString> WriteWhole(QFileDevice& file, const QByteArray& bytes);
