/*
 * Provides the certificate and key files for a TLS server on this machine. A pair that `serverTls`
 * can load is kept; otherwise a new P-256 key is made, a certificate for localhost is signed with
 * it, and both files are replaced. OpenSSL objects are held by `unique_ptr` with their own release
 * functions, so they are freed on exceptions too.
 */
#include <fcntl.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/peer/peer_server.h"
#include "engine/peer/tls.h"

namespace engine {

namespace {

template <class T, void (*release)(T*)>
struct Release {
    void operator()(T* object) const { release(object); }
};
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY, EVP_PKEY_free>>;
using Certificate = std::unique_ptr<X509, Release<X509, X509_free>>;

void extend(X509* certificate, int kind, const char* value) {
    X509V3_CTX context;
    X509V3_set_ctx_nodb(&context);
    // The certificate stands as both issuer and subject, since it signs itself.
    X509V3_set_ctx(&context, certificate, certificate, nullptr, nullptr, 0);
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value);
    X509_add_ext(certificate, extension, -1);
    // `X509_add_ext` stores a copy, so this one is still ours to free.
    X509_EXTENSION_free(extension);
}

Certificate sign(EVP_PKEY* key) {
    constexpr long kDay = 24 * 60 * 60;
    Certificate certificate(X509_new());
    X509_set_version(certificate.get(), X509_VERSION_3);
    uint64_t serial = 0;
    RAND_bytes(reinterpret_cast<unsigned char*>(&serial), sizeof serial);
    // The shift clears the top bit and the `| 1` rules out zero, so the serial is always positive:
    // 8 becomes 5, and 0 becomes 1.
    ASN1_INTEGER_set_uint64(X509_get_serialNumber(certificate.get()), serial >> 1 | 1);
    // Begins a day early, so that a client whose clock runs somewhat behind doesn't find it not
    // yet valid.
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -kDay);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3650 * kDay);

    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1,
                               0);
    X509_set_issuer_name(certificate.get(), name);
    // Clients match the host against these names rather than the common name.
    extend(certificate.get(), NID_subject_alt_name, "DNS:localhost,IP:127.0.0.1,IP:::1");
    X509_set_pubkey(certificate.get(), key);
    // Signing comes last because the signature covers all the fields set above.
    return X509_sign(certificate.get(), key, EVP_sha256()) > 0 ? std::move(certificate) : nullptr;
}

// Writes beside the file and then takes its place, so that nobody reads half of one.
template <class Write>
void replaceFile(const std::string& path, mode_t mode, Write write) {
    const std::string fresh = path + ".new";
    // `O_EXCL` refuses a file that exists, so one left by an interrupted run has to go first.
    unlink(fresh.c_str());
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    FILE* file = handle < 0 ? nullptr : fdopen(handle, "w");
    const bool written = file && write(file) == 1;
    // `fclose` flushes the buffer, so a full disk may show only here. It also runs when `write`
    // failed, which closes the handle.
    if (!file || fclose(file) != 0 || !written || rename(fresh.c_str(), path.c_str()) != 0) {
        throw std::runtime_error("can't write " + path);
    }
}

}  // namespace

CertificateFiles makeCertificate(const std::string& folder) {
    const CertificateFiles files{folder + "/server.crt", folder + "/server.key"};
    std::string why;
    if (serverTls(files.certificate, files.key, why)) return files;

    std::filesystem::create_directories(folder);
    const Key key(EVP_EC_gen("P-256"));
    const Certificate certificate = key ? sign(key.get()) : nullptr;
    if (!certificate) throw std::runtime_error("can't make a certificate");
    replaceFile(files.key, 0600, [&](FILE* file) {
        return PEM_write_PrivateKey(file, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    });
    replaceFile(files.certificate, 0644, [&](FILE* file) { return PEM_write_X509(file, certificate.get()); });
    return files;
}

}  // namespace engine
