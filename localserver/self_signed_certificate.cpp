#include "localserver/self_signed_certificate.h"

#include <openssl/ssl.h>

#include <memory>

namespace localserver {
namespace {

template <auto release> struct Release {
    void operator()(auto* p) const { release(p); }
};
using Key = std::unique_ptr<EVP_PKEY, Release<EVP_PKEY_free>>;
using Certificate = std::unique_ptr<X509, Release<X509_free>>;
using Context = std::unique_ptr<SSL_CTX, Release<SSL_CTX_free>>;
using Session = std::unique_ptr<SSL, Release<SSL_free>>;

Context MakeContext() {
    Key key(EVP_EC_gen("P-256"));
    Certificate certificate(X509_new());
    auto* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    X509_set_issuer_name(certificate.get(), name);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 24 * 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    Context context(SSL_CTX_new(TLS_server_method()));
    SSL_CTX_use_certificate(context.get(), certificate.get());
    SSL_CTX_use_PrivateKey(context.get(), key.get());
    return context;
}

}  // namespace

void OfferSelfSignedCertificate(int socket) {
    static const Context context = MakeContext();
    Session session(SSL_new(context.get()));
    SSL_set_fd(session.get(), socket);
    SSL_accept(session.get());
}

}  // namespace localserver
