// What a SCEP server answers, rightly or wrongly.
#pragma once

#include <openssl/pkcs7.h>

#include "manager/digcert/scep/scepMessage.h"
#include "tests/support/testAuthority.h"

struct ReplyWish {
    Holder signer;
    std::map<std::string, std::string> attributes;
    Certificate granted;    // in an envelope for
    Certificate recipient;  // this one
    bool withoutDigest = false;
};

inline std::string certificatesOnly(const Certificates& certificates) {
    const Owned<PKCS7, PKCS7_free> list(
        PKCS7_sign(nullptr, nullptr, stackOf(certificates).get(), nullptr, PKCS7_PARTIAL));
    return toDer(i2d_PKCS7, list.get());
}

inline std::string scepReply(const ReplyWish& wish) {
    using Pkcs7 = Owned<PKCS7, PKCS7_free>;
    std::string content;
    if (wish.granted) {
        const std::string list = certificatesOnly({wish.granted});
        const Pkcs7 envelope(
            PKCS7_encrypt(stackOf({wish.recipient}).get(), readerOf(list).get(), EVP_des_ede3_cbc(), PKCS7_BINARY));
        content = toDer(i2d_PKCS7, envelope.get());
    }
    const Pkcs7 reply(PKCS7_sign(nullptr, nullptr, nullptr, nullptr, PKCS7_BINARY | PKCS7_PARTIAL));
    PKCS7_SIGNER_INFO* signer =
        PKCS7_sign_add_signer(reply.get(), wish.signer.get(), wish.signer.key.get(), EVP_sha1(), PKCS7_NOSMIMECAP);
    for (const auto& [name, value] : wish.attributes)
        X509at_add1_attr_by_txt(&signer->auth_attr, name.c_str(),
                                name == scepAttribute::recipientNonce ? V_ASN1_OCTET_STRING : V_ASN1_PRINTABLESTRING,
                                reinterpret_cast<const unsigned char*>(value.data()), std::ssize(value));
    PKCS7_final(reply.get(), readerOf(content).get(), PKCS7_BINARY);
    if (wish.withoutDigest)
        X509_ATTRIBUTE_free(X509at_delete_attr(signer->auth_attr,
                                               X509at_get_attr_by_NID(signer->auth_attr, NID_pkcs9_messageDigest, -1)));
    return toDer(i2d_PKCS7, reply.get());
}
