#pragma once

/// Makes an empty file that nobody else has, and answers its name: those for attempt 1, 2 and so on are tried in turn.
QString CreateNewFile(const std::function<QString(int attempt)>& nameOf, const QString& folder = "c:\\temp");
