/*
 * Wraps the system's socket calls: closing a handle with its owner, splitting an address, looking
 * up a name and opening a non-blocking socket.
 */
#include "engine/peer/socket.h"

#include <netdb.h>
#include <unistd.h>

#include <charconv>

namespace engine {

Socket::~Socket() {
    if (m_handle >= 0) close(m_handle);
}

bool parseAddress(const std::string& address, HostAndPort& parts) {
    const size_t colon = address.rfind(':');
    if (colon == std::string::npos) return false;
    parts = {address.substr(0, colon), address.substr(colon + 1)};
    // For "[::1]:80" the last colon is at 5, so three characters from position 1 give "::1".
    if (parts.host.starts_with('[') && parts.host.ends_with(']')) parts.host = parts.host.substr(1, colon - 2);

    uint16_t port = 0;
    const char* end = parts.port.data() + parts.port.size();
    auto [rest, error] = std::from_chars(parts.port.data(), end, port);
    // The whole port must be a number that fits 16 bits: "80x" stops early, and "70000" and an
    // empty port set an error.
    return !parts.host.empty() && error == std::errc() && rest == end;
}

std::vector<SocketAddress> lookUp(const HostAndPort& address) {
    addrinfo wish{};
    // Without a socket type, getaddrinfo would list the same address once for each type.
    wish.ai_socktype = SOCK_STREAM;
    wish.ai_flags = AI_NUMERICSERV;
    addrinfo* found = nullptr;
    if (getaddrinfo(address.host.c_str(), address.port.c_str(), &wish, &found) != 0) return {};

    std::vector<SocketAddress> addresses;
    for (addrinfo* entry = found; entry; entry = entry->ai_next) {
        SocketAddress& made = addresses.emplace_back();
        made.length = entry->ai_addrlen;
        std::memcpy(&made.storage, entry->ai_addr, entry->ai_addrlen);
    }
    freeaddrinfo(found);
    return addresses;
}

Socket openSocket(const SocketAddress& address) {
    // If socket() fails, its -1 makes an empty `Socket`, which tests false.
    return Socket(socket(address.storage.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
}

}  // namespace engine
