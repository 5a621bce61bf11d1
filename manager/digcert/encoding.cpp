#include "manager/digcert/encoding.h"

#include <openssl/err.h>
#include <openssl/pem.h>

#include "manager/digcert/openSsl.h"

// The last argument of PEM_read_bio_X509 is the password. Without one OpenSSL would ask for it on the terminal.
Certificates loadCertChain(std::string_view pem) {
    const Bio reader = readerOf(pem);
    char noPassword[] = "";
    Certificates certificates;
    while (X509* certificate = PEM_read_bio_X509(reader.get(), nullptr, nullptr, noPassword))
        certificates.push_back(owned(certificate));
    ERR_clear_error();  // OpenSSL also reports the end of the text as an error
    return certificates;
}

std::string dc_x509_to_pem(const Certificates& certificates) {
    const Bio writer = newWriter();
    for (const Certificate& certificate : certificates)
        PEM_write_bio_X509(writer.get(), certificate.get());
    return contentOf(writer);
}

PrivateKey dc_pem_to_pkey(std::string_view pem, const std::string& password) {
    return owned(PEM_read_bio_PrivateKey(readerOf(pem).get(), nullptr, nullptr, const_cast<char*>(password.c_str())));
}

std::string dc_pkey_to_pem(const PrivateKey& key, const std::string& password) {
    const Bio writer = newWriter();
    PEM_write_bio_PKCS8PrivateKey(writer.get(), key.get(), password.empty() ? nullptr : EVP_aes_128_cbc(),
                                  password.c_str(), static_cast<int>(password.size()), nullptr, nullptr);
    return contentOf(writer);
}

Certificate DER_to_X509(std::string_view der) {
    return owned(fromDer(d2i_X509, der));
}

std::string X509_to_DER(const Certificate& certificate) {
    return toDer(i2d_X509, certificate.get());
}

Certificates extractCertsFromPKCS7(std::string_view der) {
    const Owned<PKCS7, PKCS7_free> message(fromDer(d2i_PKCS7, der));
    const bool isSigned = message && PKCS7_type_is_signed(message.get()) && message->d.sign;
    return isSigned ? certificatesOf(message->d.sign->cert) : Certificates{};
}
