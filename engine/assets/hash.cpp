/*
 * Computes SHA-256 through OpenSSL, over bytes in memory or over a file read piece by piece, and
 * gives it as text.
 */
#include "engine/assets/hash.h"

#include <openssl/evp.h>

#include <cstdio>
#include <memory>
#include <vector>

namespace engine {

namespace {

class Sha256 {
public:
    Sha256() { EVP_DigestInit_ex(m_state.get(), EVP_sha256(), nullptr); }
    void add(const void* bytes, size_t count) { EVP_DigestUpdate(m_state.get(), bytes, count); }
    // Ends the computation, so it may be called only once for each object and after the last
    // `add`.
    std::string digits() {
        unsigned char sum[EVP_MAX_MD_SIZE];
        unsigned size = 0;
        EVP_DigestFinal_ex(m_state.get(), sum, &size);
        std::string text;
        // The high half of each byte comes first: 0x2f becomes "2f".
        for (unsigned i = 0; i < size; ++i)
            for (const int digit : {sum[i] >> 4, sum[i] & 15}) text += "0123456789abcdef"[digit];
        return text;
    }

private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> m_state{EVP_MD_CTX_new(), &EVP_MD_CTX_free};
};

}  // namespace

std::string contentHash(std::string_view bytes) {
    Sha256 sum;
    sum.add(bytes.data(), bytes.size());
    return sum.digits();
}

std::string fileHash(const std::string& file) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> in(std::fopen(file.c_str(), "rb"), &std::fclose);
    if (!in) return "";
    Sha256 sum;
    // Large files pass through this one buffer of 262144 bytes and are not held in memory whole.
    std::vector<char> part(1 << 18);
    while (const size_t count = std::fread(part.data(), 1, part.size(), in.get())) sum.add(part.data(), count);
    // `fread` gives 0 both at the end and on an error; without this test, half a file would get a
    // valid-looking hash.
    return std::ferror(in.get()) ? "" : sum.digits();
}

}  // namespace engine
