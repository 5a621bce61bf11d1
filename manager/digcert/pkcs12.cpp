/*
 * Converts between a key with its certificates and the bytes of a PKCS#12 file. Reading and
 * writing both enable the legacy ciphers first and keep them until OpenSSL is done, while the
 * format check only decodes the outer structure.
 */
#include "manager/digcert/pkcs12.h"

#include <openssl/pkcs12.h>

#include "manager/digcert/certLog.h"
#include "manager/digcert/openSsl.h"

std::string writePkcs12(const Pkcs12Content& content, const std::string& password) {
    const LegacyCiphers legacyCiphers(LegacyCiphers::InFipsMode::yes);
    // Triple DES encrypts both the key and the certificates; 0 leaves the iteration counts to
    // OpenSSL.
    constexpr int CIPHER = NID_pbe_WithSHA1And3_Key_TripleDES_CBC, DEFAULT_ITERATIONS = 0;
    const Owned<PKCS12, PKCS12_free> file(
        PKCS12_create(password.c_str(), content.friendlyName.c_str(), content.key.get(), content.certificate.get(),
                      stackOf(content.chain).get(), CIPHER, CIPHER, DEFAULT_ITERATIONS, DEFAULT_ITERATIONS, 0));
    return toDer(i2d_PKCS12, file.get());
}

bool isPkcs12(std::string_view der) {
    return Owned<PKCS12, PKCS12_free>(fromDer(d2i_PKCS12, der)) != nullptr;
}

std::optional<Pkcs12Content> readPkcs12(std::string_view der, const std::string& password) {
    const LegacyCiphers legacyCiphers(LegacyCiphers::InFipsMode::yes);
    const Owned<PKCS12, PKCS12_free> file(fromDer(d2i_PKCS12, der));
    if (!file)
        return cmt_fail("Failed to read PKCS12 file.");
    EVP_PKEY* key = nullptr;
    X509* certificate = nullptr;
    STACK_OF(X509)* chain = nullptr;
    if (PKCS12_parse(file.get(), password.c_str(), &key, &certificate, &chain) != 1)
        return cmt_fail("Failed to parse PKCS12 file.");
    // `content` takes over both objects before they are checked, so that a key without a
    // certificate, or the reverse, is also freed on the early return.
    Pkcs12Content content{owned(key), owned(certificate), certificatesOf(chain)};
    sk_X509_pop_free(chain, X509_free);
    if (!key || !certificate)
        return cmt_fail("The PKCS12 file holds no key with its certificate.");
    int length = 0;
    // The name belongs to `certificate`, so it is copied, by its length. Without a name,
    // friendlyName stays empty.
    if (const unsigned char* name = X509_alias_get0(certificate, &length))
        content.friendlyName.assign(name, name + length);
    return content;
}
