#pragma once

/// What a number of the system's errors means, for the end of a sentence.
QString SystemReason(int error);

/// Opens the file, unless it is open, and writes all of the bytes. Answers why it couldn't, for the end of a sentence.
/// In a shared folder `NewOnly` keeps a new file from being written through a link that somebody has laid there.
[[nodiscard]] std::optional<QString> WriteWhole(QFileDevice& file, const QByteArray& bytes,
                                                QIODevice::OpenMode how = {});
