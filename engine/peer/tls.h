#pragma once

#include <memory>
#include <string>
#include <string_view>

struct ssl_ctx_st;
struct ssl_st;

namespace engine {

using TlsContext = std::shared_ptr<ssl_ctx_st>;

// None when the files can't be used; `why` then says so.
TlsContext serverTls(const std::string& certificateFile, const std::string& keyFile, std::string& why);
TlsContext clientTls(const std::string& certificateFile, std::string& why);

// One end of an encrypted channel. It only turns bytes into bytes; moving them is the caller's part.
class TlsChannel {
public:
    // A client names the host it wants to reach; a server passes none.
    TlsChannel(const TlsContext& context, const std::string& host);
    ~TlsChannel();
    TlsChannel(const TlsChannel&) = delete;

    enum class State { Handshake, Open, Closed, Failed };
    State state() const { return m_state; }
    const std::string& fault() const { return m_fault; }

    // Takes what came over the wire and adds what it said to `clear`. With no bytes it begins the handshake.
    void receive(std::string_view wire, std::string& clear);
    // Only while open.
    void send(std::string_view clear);
    // What must go over the wire now.
    std::string takeWire();

private:
    void shakeHands();
    bool isExpectedServer() const;
    void fail(int result);

    ssl_st* m_ssl;
    std::string m_host;
    State m_state = State::Handshake;
    std::string m_fault;
};

}  // namespace engine
