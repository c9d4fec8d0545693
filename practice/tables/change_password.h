#pragma once

/// Asks twice for a new password, and answers the form in which it is stored; "" after Cancel.
QString AskNewPassword();
