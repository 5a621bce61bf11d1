// Owning pointers to OpenSSL's objects, and the ways between them and strings. For the certificate code's own sources.
#pragma once

#include <openssl/x509.h>

#include <string>
#include <string_view>

#include "manager/digcert/certificate.h"

template <auto release>
struct Releaser {
    void operator()(auto* object) const { release(object); }
};
template <typename Object, auto release>
using Owned = std::unique_ptr<Object, Releaser<release>>;

using Bio = Owned<BIO, BIO_free_all>;
Bio readerOf(std::string_view bytes);  // they must outlive it
Bio newWriter();
std::string contentOf(const Bio& writer);

// Empty and null when the object is none, or the bytes are not one.
template <typename Object>
std::string toDer(int (*encode)(const Object*, unsigned char**), const Object* object) {
    std::string bytes(object ? std::max(encode(object, nullptr), 0) : 0, '\0');
    auto* place = reinterpret_cast<unsigned char*>(bytes.data());
    return !bytes.empty() && encode(object, &place) > 0 ? bytes : "";
}
template <typename Object>
Object* fromDer(Object* (*decode)(Object**, const unsigned char**, long), std::string_view bytes) {
    const auto* place = reinterpret_cast<const unsigned char*>(bytes.data());
    return decode(nullptr, &place, static_cast<long>(bytes.size()));
}

std::string_view bytesOf(const ASN1_STRING* text);

// The stack lends the certificates: they must outlive it.
inline void freeLendingStack(STACK_OF(X509) * stack) {
    sk_X509_free(stack);
}
Owned<STACK_OF(X509), freeLendingStack> stackOf(const Certificates& certificates);
Certificates certificatesOf(const STACK_OF(X509) * stack);

bool isFipsMode();
const EVP_MD* digestForOldServers();  // SHA-1, but in FIPS mode, which signs nothing with it, SHA-256

// While it lives the calling task has single DES and RC2 too, which old servers and files use. In FIPS mode it has them
// only for a format that knows no others.
class LegacyCiphers {
public:
    enum class InFipsMode { no, yes };
    explicit LegacyCiphers(InFipsMode inFipsMode = InFipsMode::no);
    ~LegacyCiphers();
    LegacyCiphers(const LegacyCiphers&) = delete;
    LegacyCiphers& operator=(const LegacyCiphers&) = delete;

private:
    OSSL_LIB_CTX* const m_usual;
};
