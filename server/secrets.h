#pragma once

#include <string>
#include <string_view>

namespace server {

// Signs texts with a secret that only this server knows. Keys and tokens are such signatures, so that none of them has
// to be kept.
class Secrets {
public:
    // The secret stands in the file, readable by its owner only; it is made for a server's first day. Throws when the
    // file is damaged, or missing although there are players.
    Secrets(const std::string& file, bool hasPlayers);

    // "12.5f0c...": the number stays readable.
    std::string sign(int64_t serial, std::string_view purpose) const;
    // Whom a signature names, genuine or not; 0 for anything else.
    static int64_t serialOf(std::string_view signature);
    std::string mark(std::string_view text) const;
    static bool equal(std::string_view a, std::string_view b);

private:
    std::string m_secret;
};

}  // namespace server
