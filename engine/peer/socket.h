#pragma once

#include <netinet/in.h>
#include <sys/socket.h>

#include <string>
#include <utility>
#include <vector>

namespace engine {

class Socket {
public:
    explicit Socket(int handle = -1) : m_handle(handle) {}
    Socket(Socket&& other) noexcept : m_handle(std::exchange(other.m_handle, -1)) {}
    Socket& operator=(Socket&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Socket();

    int handle() const { return m_handle; }
    explicit operator bool() const { return m_handle >= 0; }

private:
    int m_handle;
};

struct SocketAddress {
    sockaddr_storage storage{};
    socklen_t length = 0;
    sockaddr* get() { return reinterpret_cast<sockaddr*>(&storage); }
};

// "host:port", or "[::1]:port". False when it is neither.
struct HostAndPort {
    std::string host;
    std::string port;
};
bool parseAddress(const std::string& address, HostAndPort& parts);

// Everything a name stands for; none when it is unknown. May take seconds.
std::vector<SocketAddress> lookUp(const HostAndPort& address);

// A non-blocking TCP socket for that kind of address.
Socket openSocket(const SocketAddress& address);

}  // namespace engine
