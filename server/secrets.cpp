/*
 * Loads the server's secret, or makes it, and derives signatures from it with HMAC-SHA256. As
 * `sign` gives the same text for the same serial and purpose, a signature can be checked by
 * signing again and comparing with `equal`.
 */
#include "server/secrets.h"

#include <openssl/crypto.h>
#include <openssl/hmac.h>
#include <sys/stat.h>

#include <filesystem>

#include "engine/base/encoding.h"
#include "engine/base/files.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"

namespace server {

namespace {

constexpr size_t kSecretSize = 32;

}  // namespace

Secrets::Secrets(const std::string& file, bool hasPlayers) {
    const bool isThere = std::filesystem::exists(file);
    std::string why;
    if (isThere && !engine::readFile(file, m_secret, &why)) throw std::runtime_error(why);
    // A loss of power can leave nothing but zeros.
    if (m_secret.size() == kSecretSize && m_secret != std::string(kSecretSize, '\0')) return;
    // A new secret is made only when there is neither a file nor a player.
    if (isThere || hasPlayers)
        throw std::runtime_error(file + (isThere ? " is damaged." : " is missing.") +
                                 " Every player's key depends on it: restore it from a copy.");
    m_secret = engine::secretBytes(kSecretSize);
    // The mask keeps group and others from the file from its creation on. It holds for the whole
    // process, so it is put back before any throw.
    const mode_t former = umask(077);
    const bool written = engine::writeFileForGood(file, m_secret, &why);
    umask(former);
    if (!written) throw std::runtime_error(why);
}

std::string Secrets::mark(std::string_view text) const {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    HMAC(EVP_sha256(), m_secret.data(), static_cast<int>(m_secret.size()),
         reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest, &size);
    return engine::toBase64({reinterpret_cast<char*>(digest), size});
}

std::string Secrets::sign(int64_t serial, std::string_view purpose) const {
    const std::string number = std::to_string(serial);
    // The purpose is marked but not written out, so a signature made for one purpose does not
    // match another.
    return number + "." + mark(number + "." + std::string(purpose));
}

int64_t Secrets::serialOf(std::string_view signature) {
    return engine::parseNumber<int64_t>(signature.substr(0, signature.find('.'))).value_or(0);
}

bool Secrets::equal(std::string_view a, std::string_view b) {
    // The sizes are compared first, since the comparison reads `a.size()` bytes of both.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

}  // namespace server
