// Creates certificates and their private keys for tests.
#pragma once

#include <openssl/ec.h>
#include <openssl/x509v3.h>

#include <map>

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/openSsl.h"
#include "manager/digcert/rsaKey.h"
#include "platform/board/phoneClock.h"

constexpr long DAY = 86400;

struct Identity {
    PrivateKey key;
    Certificate certificate;
    X509* get() const { return certificate.get(); }
};

struct CertificateDetails {
    std::string subject = "/CN=server";
    std::map<int, std::string> extensions;  // by NID
    long fromDay = -1, untilDay = 100;      // relative to today
    PrivateKey key;                         // without it, a new P-256 key is generated
    const X509_NAME* name = nullptr;        // replaces `subject` if it is set
};

// Creates a certificate that is signed by the issuer, or self-signed without an issuer.
inline Identity issue(const CertificateDetails& details, const Identity* issuer) {
    static std::atomic<long> serial{0x100};
    Identity holder{details.key ? details.key : owned(EVP_EC_gen("P-256")), owned(X509_new())};
    const Identity& signer = issuer ? *issuer : holder;
    X509_set_version(holder.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(holder.get()), ++serial);
    X509_set_subject_name(holder.get(), details.name ? details.name : extractSubject(details.subject).get());
    X509_set_issuer_name(holder.get(), X509_get_subject_name(signer.get()));
    X509_gmtime_adj(X509_getm_notBefore(holder.get()), details.fromDay * DAY);
    X509_gmtime_adj(X509_getm_notAfter(holder.get()), details.untilDay * DAY);
    X509_set_pubkey(holder.get(), holder.key.get());
    for (const auto& [kind, text] : details.extensions) {
        const Owned<X509_EXTENSION, X509_EXTENSION_free> one(X509V3_EXT_conf_nid(nullptr, nullptr, kind, text.c_str()));
        X509_add_ext(holder.get(), one.get(), -1);
    }
    X509_sign(holder.get(), signer.key.get(), EVP_sha256());
    return holder;
}

// Creates a certificate authority, which can issue other certificates.
inline Identity newAuthority(CertificateDetails details = {.subject = "/CN=Test CA"},
                             const Identity* issuer = nullptr) {
    details.extensions[NID_basic_constraints] = "critical,CA:TRUE";
    return issue(details, issuer);
}

// Sets the phone's clock to `day` days after today for the lifetime of the object.
struct PhoneClockAt {
    explicit PhoneClockAt(long day) {
        const std::time_t time = std::time(nullptr) + day * DAY;
        std::tm fields{};
        time_SetSystemTime(*gmtime_r(&time, &fields));
    }
    ~PhoneClockAt() { invalidateSystemTime(); }  // without a valid clock, validity dates are not checked
};
