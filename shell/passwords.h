#pragma once

/// The stored form of a password: a salted hash that can't be turned back. Letter case doesn't count in passwords.
QString EncodePassword(const QString& password);
/// Whether a typed password belongs to a stored form. Nothing matches an empty one.
bool PasswordMatches(const QString& typed, const QString& stored);
/// Whether the stored form is of the kind that could be turned back; it is to be replaced once the password is known.
bool IsOldPasswordForm(const QString& stored);
