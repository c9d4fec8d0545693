/*
 * Makes the stored text of a password and compares typed passwords with it. EncodePassword joins
 * four parts with "$": the kind, the rounds, and the salt and hash in hex. PasswordMatches takes
 * rounds and salt from the stored text, so existing passwords still match after kRounds is
 * changed.
 */
#include "shell/passwords.h"

#include <gcrypt.h>

namespace {

// Also tells the two forms apart: with another text here, hashes that are already stored would
// count as the old form.
constexpr char kKind[] = "pbkdf2-sha512";
constexpr int kRounds = 210000;
constexpr int kSaltSize = 16;
constexpr int kHashSize = 64;

// The static makes the set-up run once, at the first use. The version check has to precede the
// other libgcrypt calls, and the call that ends the initialization comes last.
void StartLibrary() {
  static const bool started = [] {
    gcry_check_version(nullptr);
    gcry_control(GCRYCTL_DISABLE_SECMEM, 0);
    gcry_control(GCRYCTL_INITIALIZATION_FINISHED, 0);
    return true;
  }();
  Q_UNUSED(started);
}

QByteArray Hash(const QString& password, const QByteArray& salt, int rounds) {
  StartLibrary();
  // Upper case here is what makes letter case not count. Stored hashes depend on this step and on
  // UTF-8.
  const QByteArray text = password.toUpper().toUtf8();
  QByteArray hash(kHashSize, '\0');
  const gcry_error_t error = gcry_kdf_derive(text.constData(), text.size(), GCRY_KDF_PBKDF2, GCRY_MD_SHA512,
                                             salt.constData(), salt.size(), rounds, hash.size(), hash.data());
  if (error) throw std::runtime_error(std::string("The password can't be checked: ") + gcry_strerror(error));
  return hash;
}

/// The form that older databases hold: the code of every character, moved on by its place.
QString OldForm(const QString& password) {
  QString form;
  const QByteArray text = password.toUpper().toLatin1();
  // For "ab" the text is "AB": 65 + 0 + 1 gives 66, 66 + 1 + 1 gives 68, and the form is "6668".
  for (qsizetype i = 0; i < text.size(); ++i) form += QString::number(i + static_cast<uchar>(text[i]) + 1);
  return form;
}

// Goes on to the end instead of stopping at the first difference, so the time doesn't tell where
// that is. Unequal sizes start with 1, which the OR can't clear again.
bool SameBytes(const QByteArray& a, const QByteArray& b) {
  int difference = a.size() == b.size() ? 0 : 1;
  for (qsizetype i = 0; i < std::min(a.size(), b.size()); ++i) difference |= a[i] ^ b[i];
  return difference == 0;
}

}  // namespace

QString EncodePassword(const QString& password) {
  StartLibrary();
  QByteArray salt(kSaltSize, '\0');
  gcry_randomize(salt.data(), salt.size(), GCRY_STRONG_RANDOM);
  return QStringList{kKind, QString::number(kRounds), salt.toHex(), Hash(password, salt, kRounds).toHex()}.join('$');
}

bool IsOldPasswordForm(const QString& stored) { return !stored.isEmpty() && !stored.startsWith(kKind); }

bool PasswordMatches(const QString& typed, const QString& stored) {
  if (typed.isEmpty() || stored.isEmpty()) return false;
  if (IsOldPasswordForm(stored)) return SameBytes(OldForm(typed).toLatin1(), stored.toLatin1());
  const QStringList parts = stored.split('$');
  // toInt gives 0 for text that is no number, so a damaged round count is refused before Hash is
  // called.
  if (parts.size() != 4 || parts[1].toInt() < 1) return false;
  return SameBytes(Hash(typed, QByteArray::fromHex(parts[2].toLatin1()), parts[1].toInt()),
                   QByteArray::fromHex(parts[3].toLatin1()));
}
