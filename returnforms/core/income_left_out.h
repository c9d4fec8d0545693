#pragma once

#include "common/client_year.h"

// A return is signed as complete, so the user is told of taxed income for which it has no place.

/// Form 11 is that on paper, of every year.
enum class IncomeReturn { Form11, Form12, Form12D, RosFile };

/// Names what the return leaves out of this client's income, and says where Form 11 has a place for it. Empty when it
/// leaves out nothing.
QString NoticeOfIncomeLeftOut(IncomeReturn form, const ClientYear& client);
