#pragma once

/// Shows why the program waits while it tries again and again. False when the user gives up first.
bool WaitVisibly(const QString& why, const std::function<bool()>& tryAgain);
