// Owning pointers to OpenSSL objects, and conversions between those and strings. Include this only in .cpp files, since
// it includes OpenSSL's headers.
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
Bio readerOf(std::string_view bytes);  // `bytes` must outlive the reader
Bio newWriter();
std::string contentOf(const Bio& writer);

// DER encoding. toDer returns an empty string for nullptr. fromDer returns an object that the caller owns, or nullptr
// if the bytes do not encode such an object.
template <typename Object>
std::string toDer(int (*encode)(const Object*, unsigned char**), const Object* object) {
    std::string bytes(object ? std::max(encode(object, nullptr), 0) : 0, '\0');
    auto* cursor = reinterpret_cast<unsigned char*>(bytes.data());
    return !bytes.empty() && encode(object, &cursor) > 0 ? bytes : "";
}
template <typename Object>
Object* fromDer(Object* (*decode)(Object**, const unsigned char**, long), std::string_view bytes) {
    const auto* cursor = reinterpret_cast<const unsigned char*>(bytes.data());
    return decode(nullptr, &cursor, static_cast<long>(bytes.size()));
}

std::string_view bytesOf(const ASN1_STRING* text);  // empty for nullptr

inline void freeStackOnly(STACK_OF(X509) * stack) {
    sk_X509_free(stack);
}
// Creates a stack for OpenSSL functions. It does not own the certificates, which must outlive it.
Owned<STACK_OF(X509), freeStackOnly> stackOf(const Certificates& certificates);
Certificates certificatesOf(const STACK_OF(X509) * stack);  // these may outlive the stack

const EVP_MD* digestForOldServers();  // SHA-1, but SHA-256 in FIPS mode, which forbids SHA-1 signatures

// While an object of this class exists, the calling task can also use DES and RC2, which old servers and files need.
class LegacyCiphers {
public:
    // Whether the object also has an effect in FIPS mode. `yes` is only for formats that have no other ciphers.
    enum class InFipsMode { no, yes };
    explicit LegacyCiphers(InFipsMode inFipsMode = InFipsMode::no);
    ~LegacyCiphers();
    LegacyCiphers(const LegacyCiphers&) = delete;
    LegacyCiphers& operator=(const LegacyCiphers&) = delete;

private:
    OSSL_LIB_CTX* const m_previous;  // restored by the destructor
};
