#pragma once

#include "common/client_year.h"

// A return is signed as complete, so the user is told of taxed income, and of reliefs that lower the computed tax, for
// which it has no place.

/// Form 11 is that on paper, of every year.
enum class IncomeReturn { Form11, Form12, Form12D, RosFile };

/// Names what the return leaves out of this client's income and reliefs, and says where it goes instead; and says when
/// entries of a former spouse are left out. Empty when nothing is.
QString NoticeOfIncomeLeftOut(IncomeReturn form, const ClientYear& client);
