#include "ledgerlink/cipher.h"

#include <gcrypt.h>

#include "platform/fail.h"
#include "platform/files/windows1252.h"

namespace {

constexpr qsizetype kBlock = 8;

/// Blowfish, a block at a time, under the SHA-1 digest of a key text.
class Blowfish {
 public:
  explicit Blowfish(const QString& keyText) {
    gcry_check_version(nullptr);  // starts the library
    gcry_cipher_hd_t opened = nullptr;
    Check(gcry_cipher_open(&opened, GCRY_CIPHER_BLOWFISH, GCRY_CIPHER_MODE_ECB, 0));
    cipher_.reset(opened);
    // The key is the package's choice, weak or not.
    Check(gcry_cipher_ctl(opened, GCRYCTL_SET_ALLOW_WEAK_KEY, nullptr, 1));
    const QByteArray key = QCryptographicHash::hash(ToWindows1252(keyText), QCryptographicHash::Sha1);
    const gcry_error_t result = gcry_cipher_setkey(opened, key.constData(), key.size());
    if (gcry_err_code(result) != GPG_ERR_WEAK_KEY) Check(result);
  }

  QByteArray Encrypt(QByteArray block) const {
    Check(gcry_cipher_encrypt(cipher_.get(), block.data(), kBlock, nullptr, 0));
    return block;
  }
  QByteArray Decrypt(QByteArray block) const {
    Check(gcry_cipher_decrypt(cipher_.get(), block.data(), kBlock, nullptr, 0));
    return block;
  }

 private:
  static void Check(gcry_error_t error) {
    if (error) Fail(u"The enciphered fields can't be read: %1."_s.arg(gcry_strerror(error)));
  }

  std::unique_ptr<gcry_cipher_handle, decltype(&gcry_cipher_close)> cipher_{nullptr, gcry_cipher_close};
};

/// As long as `bytes`.
QByteArray Xor(QByteArray bytes, const QByteArray& mask) {
  for (qsizetype i = 0; i < bytes.size(); ++i) bytes[i] = char(bytes[i] ^ mask[i]);
  return bytes;
}

/// Chained blocks without padding: a shorter last part is masked with the chaining block, encrypted.
QByteArray DecipherChain(const Blowfish& cipher, const QByteArray& bytes) {
  QByteArray chain = cipher.Encrypt(QByteArray(kBlock, '\xFF'));
  QByteArray plain;
  for (qsizetype start = 0; start < bytes.size(); start += kBlock) {
    const QByteArray block = bytes.mid(start, kBlock);
    plain += block.size() == kBlock ? Xor(cipher.Decrypt(block), chain) : Xor(block, cipher.Encrypt(chain));
    chain = block;
  }
  return plain;
}

}  // namespace

QString DecipherField(const QString& keyText, const QString& value) {
  if (!IsEnciphered(value)) return value;
  const QByteArray text = value.mid(1).toLatin1();
  const auto bytes = QByteArray::fromBase64Encoding(text, QByteArray::AbortOnBase64DecodingErrors);
  if (!bytes || text.size() % 4 != 0) Fail("Base64: Incorrect string format");
  const Blowfish cipher(keyText);
  return FromWindows1252(DecipherChain(cipher, DecipherChain(cipher, *bytes)));  // the package enciphers twice
}
