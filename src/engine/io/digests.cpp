/*
 * Wraps OpenSSL's digests, random bytes, password hashing and base64 in functions that take and
 * return strings. Digests of memory and of files share the Digest class, the latter feeding it
 * part by part. Strings serve as byte buffers, sized before each call because OpenSSL writes
 * straight into them.
 */
#include "engine/io/digests.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <fstream>
#include <stdexcept>

namespace eng {
namespace {

const unsigned char* data(std::string_view bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.data());
}
unsigned char* data(std::string& bytes) {
  return reinterpret_cast<unsigned char*>(bytes.data());
}

// Takes bytes in any number of parts. hex() closes the calculation, so it comes last and once.
class Digest {
 public:
  explicit Digest(const EVP_MD* kind) { EVP_DigestInit_ex(context_.get(), kind, nullptr); }
  void add(std::string_view bytes) { EVP_DigestUpdate(context_.get(), bytes.data(), bytes.size()); }
  std::string hex() {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned size = 0;
    EVP_DigestFinal_ex(context_.get(), digest.data(), &size);
    std::string text;
    for (unsigned index = 0; index < size; ++index) {
      // The high half of the byte comes first: 0x3f gives "3", then "f".
      text += "0123456789abcdef"[digest[index] >> 4];
      text += "0123456789abcdef"[digest[index] & 15];
    }
    return text;
  }

 private:
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context_{EVP_MD_CTX_new(), &EVP_MD_CTX_free};
};

std::string digestOf(const EVP_MD* kind, std::string_view bytes) {
  Digest digest(kind);
  digest.add(bytes);
  return digest.hex();
}

}  // namespace

std::string md5(std::string_view bytes) {
  return digestOf(EVP_md5(), bytes);
}

std::string sha256(std::string_view bytes) {
  return digestOf(EVP_sha256(), bytes);
}

std::optional<std::string> md5OfFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) return {};
  Digest digest(EVP_md5());
  std::string part(1 << 18, '\0');
  // The last part is usually shorter, which makes read fail though bytes have come. A file of
  // 300000 bytes gives 262144, then 37856 with a failed read, and gcount keeps the latter.
  while (file.read(part.data(), std::streamsize(part.size())) || file.gcount() > 0) {
    digest.add({part.data(), std::size_t(file.gcount())});
  }
  // A read error ends the loop just as the end of the file does, and must not pass for a digest.
  if (file.bad()) return {};
  return digest.hex();
}

std::string hmacSha1(std::string_view key, std::string_view message) {
  // SHA-1 gives 20 bytes.
  std::string digest(20, '\0');
  HMAC(EVP_sha1(), key.data(), int(key.size()), data(message), message.size(), data(digest), nullptr);
  return digest;
}

std::string randomBytes(int count) {
  std::string bytes(std::size_t(count), '\0');
  if (RAND_bytes(data(bytes), count) != 1)
    throw std::runtime_error("the system gives no secure random numbers");
  return bytes;
}

std::string passwordHash(std::string_view password, std::string_view salt) {
  // Scrypt needs about 128 * kRounds * kBlock bytes, here 16 MiB, which kMemory must allow.
  // Changing one of the first three changes every hash, so stored ones would no longer match.
  constexpr std::uint64_t kRounds = 1 << 14, kBlock = 8, kParallel = 1, kMemory = 64 << 20;
  std::string hash(32, '\0');
  if (EVP_PBE_scrypt(password.data(), password.size(), data(salt), salt.size(), kRounds, kBlock, kParallel,
                     kMemory, data(hash), hash.size()) != 1) {
    throw std::runtime_error("the password can't be hashed");
  }
  return hash;
}

std::string base64(std::string_view bytes) {
  // Each begun group of 3 bytes takes 4 letters: 4 bytes need (4 + 2) / 3 * 4 = 8, and one more
  // for the zero that EVP_EncodeBlock writes. Its result leaves that out, so resize cuts it off.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // with the closing zero
  text.resize(std::size_t(EVP_EncodeBlock(data(text), data(bytes), int(bytes.size()))));
  return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
  std::string bytes(text.size() / 4 * 3, '\0');
  if (text.empty()) return bytes;
  if (text.size() % 4 || EVP_DecodeBlock(data(bytes), data(text), int(text.size())) < 0) return {};
  // EVP_DecodeBlock turns padding into zero bytes, one for each "=". "QQ==" decodes to 3 bytes, of
  // which 1 remains.
  for (; text.ends_with('='); text.remove_suffix(1)) bytes.pop_back();
  return bytes;
}

}  // namespace eng
