/*
 * Runs TLS 1.3 over memory buffers: the caller hands received bytes to `receive` and sends on
 * whatever `takeWire` returns. A context built from files decides whether its channels are servers
 * or clients. A channel starts in Handshake, opens once the peer is accepted, and ends as Closed
 * or Failed. Handshaking produces bytes too, so `takeWire` is needed after `receive` as well as
 * after `send`.
 */
#include "engine/peer/tls.h"

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

namespace engine {

// Empties OpenSSL's error queue after peeking at its newest entry, so that an old fault isn't
// reported as the reason for a later one.
static std::string lastFault(const std::string& otherwise) {
    const unsigned long code = ERR_peek_last_error();
    const char* reason = code ? ERR_reason_error_string(code) : nullptr;
    ERR_clear_error();
    return reason ? reason : otherwise;
}

static TlsContext makeContext(const SSL_METHOD* method) {
    ERR_clear_error();
    TlsContext context(SSL_CTX_new(method), SSL_CTX_free);
    SSL_CTX_set_min_proto_version(context.get(), TLS1_3_VERSION);
    return context;
}

TlsContext serverTls(const std::string& certificateFile, const std::string& keyFile, std::string& why) {
    TlsContext context = makeContext(TLS_server_method());
    SSL_CTX_set_num_tickets(context.get(), 0);
    if (SSL_CTX_use_certificate_chain_file(context.get(), certificateFile.c_str()) == 1 &&
        SSL_CTX_use_PrivateKey_file(context.get(), keyFile.c_str(), SSL_FILETYPE_PEM) == 1 &&
        SSL_CTX_check_private_key(context.get()) == 1) {
        return context;
    }
    why = certificateFile + ", " + keyFile + ": " + lastFault("not usable");
    return nullptr;
}

TlsContext clientTls(const std::string& certificateFile, std::string& why) {
    TlsContext context = makeContext(TLS_client_method());
    // Makes the handshake fail unless the server's certificate leads to one in the file. Names
    // aren't compared here but in `isExpectedServer`.
    SSL_CTX_set_verify(context.get(), SSL_VERIFY_PEER, nullptr);
    // A server's own certificate in the file is trusted as it is, without its issuer.
    X509_VERIFY_PARAM_set_flags(SSL_CTX_get0_param(context.get()), X509_V_FLAG_PARTIAL_CHAIN);
    if (SSL_CTX_load_verify_locations(context.get(), certificateFile.c_str(), nullptr) == 1) return context;
    why = certificateFile + ": " + lastFault("not usable");
    return nullptr;
}

TlsChannel::TlsChannel(const TlsContext& context, const std::string& host)
    : m_ssl(SSL_new(context.get())), m_host(host) {
    // `m_ssl` owns both buffers and frees them with itself. An empty one asks to be read again
    // later instead of reporting an end, which lets `fail` tell waiting from a break.
    SSL_set_bio(m_ssl, BIO_new(BIO_s_mem()), BIO_new(BIO_s_mem()));
    if (SSL_is_server(m_ssl)) {
        SSL_set_accept_state(m_ssl);
    } else {
        SSL_set_connect_state(m_ssl);
        SSL_set_tlsext_host_name(m_ssl, host.c_str());
    }
}

TlsChannel::~TlsChannel() { SSL_free(m_ssl); }

void TlsChannel::receive(std::string_view wire, std::string& clear) {
    BIO_write(SSL_get_rbio(m_ssl), wire.data(), static_cast<int>(wire.size()));
    if (m_state == State::Handshake) shakeHands();
    char part[16384];
    // Reads on in the same call that finished the handshake, as data may have come right behind
    // it. When the bytes run out, `fail` returns with the state still Open, and half a record
    // waits for the next call.
    while (m_state == State::Open) {
        // SSL_get_error also looks at the error queue, so it must be empty before the call being
        // judged.
        ERR_clear_error();
        const int count = SSL_read(m_ssl, part, sizeof part);
        if (count <= 0) return fail(count);
        clear.append(part, static_cast<size_t>(count));
    }
}

void TlsChannel::shakeHands() {
    ERR_clear_error();
    const int result = SSL_do_handshake(m_ssl);
    if (result != 1) return fail(result);
    m_state = isExpectedServer() ? State::Open : State::Failed;
    if (m_state == State::Failed) m_fault = "the certificate is for another name than " + m_host;
}

// A certificate that stands in our own file needs no name: it is the server we know. One that an authority signed
// must have been issued for the host.
bool TlsChannel::isExpectedServer() const {
    // The verified chain has one member when the certificate itself was found in the file, and at
    // least two when an authority vouches for it.
    if (SSL_is_server(m_ssl) || sk_X509_num(SSL_get0_verified_chain(m_ssl)) == 1) return true;
    X509* certificate = SSL_get0_peer_certificate(m_ssl);
    return X509_check_host(certificate, m_host.c_str(), m_host.size(), 0, nullptr) == 1 ||
           X509_check_ip_asc(certificate, m_host.c_str(), 0) == 1;
}

// Wanting more bytes changes nothing, so the next `receive` carries on. An orderly goodbye from
// the peer gives Closed, the rest Failed.
void TlsChannel::fail(int result) {
    const int error = SSL_get_error(m_ssl, result);
    if (error == SSL_ERROR_WANT_READ) return;
    m_state = error == SSL_ERROR_ZERO_RETURN ? State::Closed : State::Failed;
    m_fault = lastFault("the channel was cut off");
}

void TlsChannel::send(std::string_view clear) {
    if (!clear.empty()) SSL_write(m_ssl, clear.data(), static_cast<int>(clear.size()));
}

std::string TlsChannel::takeWire() {
    BIO* out = SSL_get_wbio(m_ssl);
    std::string wire(BIO_ctrl_pending(out), '\0');
    if (!wire.empty()) BIO_read(out, wire.data(), static_cast<int>(wire.size()));
    return wire;
}

}  // namespace engine
