#pragma once

#include "returnforms/core/f11_param.h"

/// What every return takes from the session: the selected client and year with their records, and the sections as
/// they are marked now. The options are a dialog's to set.
TF11Param ParamOfSession();

/// For TF11Param::ProgressBar: moves this bar while the return is made.
std::function<void(ReturnProgress)> ProgressOn(QProgressBar* bar);
