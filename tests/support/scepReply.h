// Creates the replies of a SCEP server, including wrong ones.
#pragma once

#include <openssl/pkcs7.h>

#include "manager/digcert/scep/scepMessage.h"
#include "tests/support/testAuthority.h"

struct ScepReplyDetails {
    Identity signer;
    std::map<std::string, std::string> attributes;  // signed attributes, by their names in scepAttribute
    Certificate granted;                            // the issued certificate; the reply is empty without it
    Certificate recipient;                          // only the holder of this certificate can decrypt the reply
    bool withoutDigest = false;                     // the signature does not cover the content
};

// Returns a PKCS #7 message with certificates but without a signature, as DER.
inline std::string certificatesOnly(const Certificates& certificates) {
    const Owned<PKCS7, PKCS7_free> list(
        PKCS7_sign(nullptr, nullptr, stackOf(certificates).get(), nullptr, PKCS7_PARTIAL));
    return toDer(i2d_PKCS7, list.get());
}

// Returns the complete reply as DER.
inline std::string scepReply(const ScepReplyDetails& details) {
    using Pkcs7 = Owned<PKCS7, PKCS7_free>;
    std::string content;
    if (details.granted) {
        const std::string list = certificatesOnly({details.granted});
        const Pkcs7 envelope(
            PKCS7_encrypt(stackOf({details.recipient}).get(), readerOf(list).get(), EVP_des_ede3_cbc(), PKCS7_BINARY));
        content = toDer(i2d_PKCS7, envelope.get());
    }
    const Pkcs7 reply(PKCS7_sign(nullptr, nullptr, nullptr, nullptr, PKCS7_BINARY | PKCS7_PARTIAL));
    PKCS7_SIGNER_INFO* signer = PKCS7_sign_add_signer(reply.get(), details.signer.get(), details.signer.key.get(),
                                                      EVP_sha1(), PKCS7_NOSMIMECAP);
    for (const auto& [name, value] : details.attributes)
        X509at_add1_attr_by_txt(&signer->auth_attr, name.c_str(),
                                name == scepAttribute::recipientNonce ? V_ASN1_OCTET_STRING : V_ASN1_PRINTABLESTRING,
                                reinterpret_cast<const unsigned char*>(value.data()), std::ssize(value));
    PKCS7_final(reply.get(), readerOf(content).get(), PKCS7_BINARY);
    if (details.withoutDigest)
        X509_ATTRIBUTE_free(X509at_delete_attr(signer->auth_attr,
                                               X509at_get_attr_by_NID(signer->auth_attr, NID_pkcs9_messageDigest, -1)));
    return toDer(i2d_PKCS7, reply.get());
}
