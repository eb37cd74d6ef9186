/*
 * Derives the codes players type to find each other and their clubs, and packs flags into Base64
 * text and back.
 */
#include "game/net/protocol/game_common.h"

#include "engine/base/encoding.h"

namespace zorvane::GameCommon {

namespace {

// 128 flags fill 16 bytes, the most that reading accepts.
constexpr size_t flagCount = 128;

// Servers derive the same codes from a product that wraps around and is signed, so a code may start with "-".
std::string code(int64_t serial, int64_t factor, int64_t modular, size_t digits) {
    // Unsigned multiplication wraps where signed overflow would be undefined. Cast back, the
    // product may be negative, and % keeps that sign.
    const auto product = static_cast<int64_t>(static_cast<uint64_t>(serial) * static_cast<uint64_t>(factor));
    const int64_t rest = product % modular;
    std::string text = std::to_string(rest < 0 ? -rest : rest);
    // Zeros go in before the sign: -42 with nine digits becomes "-000000042", ten characters long.
    if (text.size() < digits) text.insert(0, digits - text.size(), '0');
    return rest < 0 ? "-" + text : text;
}

}  // namespace

// Nine digits fit every remainder below 1'000'000'000; change the two together.
std::string GetFriendCode(int64_t userSN) { return code(userSN, FRIEND_CODE_FACTOR, FRIEND_CODE_MODULAR, 9); }
std::string GetGuildCode(int64_t guildSeq) { return code(guildSeq, GUILD_CODE_FACTOR, GUILD_CODE_MODULAR, 7); }

std::optional<std::vector<bool>> FromBase64String(std::string_view text) {
    const std::optional<std::string> bytes = engine::fromBase64(text);
    if (!bytes || bytes->size() * 8 > flagCount) return std::nullopt;
    std::vector<bool> flags(flagCount);
    // Byte 0x05 sets flags 0 and 2. With shorter input the remaining flags stay false.
    for (size_t i = 0; i < bytes->size() * 8; ++i) flags[i] = (*bytes)[i / 8] >> (i % 8) & 1;
    return flags;
}

std::string ToBase64String(const std::vector<bool>& flags) {
    // Rounds up, so 9 flags take 2 bytes and the spare bits stay 0.
    std::string bytes((flags.size() + 7) / 8, '\0');
    for (size_t i = 0; i < flags.size(); ++i)
        if (flags[i]) bytes[i / 8] |= static_cast<char>(1 << (i % 8));
    return engine::toBase64(bytes);
}

}  // namespace zorvane::GameCommon
