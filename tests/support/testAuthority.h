// Certificates for tests, and whoever holds their keys.
#pragma once

#include <openssl/ec.h>
#include <openssl/x509v3.h>

#include <map>

#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/openSsl.h"
#include "manager/digcert/rsaKey.h"
#include "platform/board/phoneClock.h"

constexpr long DAY = 86400;

struct Holder {
    PrivateKey key;
    Certificate certificate;
    X509* get() const { return certificate.get(); }
};

struct Wish {
    std::string subject = "/CN=server";
    std::map<int, std::string> extensions;  // by their NID
    long fromDay = -1, untilDay = 100;      // counted from today
    PrivateKey key;                         // none: a new one on a curve, which is made at once
    const X509_NAME* name = nullptr;        // in place of the subject
};

// Self-signed without an issuer.
inline Holder issue(const Wish& wish, const Holder* issuer) {
    static std::atomic<long> serial{0x100};
    Holder holder{wish.key ? wish.key : owned(EVP_EC_gen("P-256")), owned(X509_new())};
    const Holder& signer = issuer ? *issuer : holder;
    X509_set_version(holder.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(holder.get()), ++serial);
    X509_set_subject_name(holder.get(), wish.name ? wish.name : extractSubject(wish.subject).get());
    X509_set_issuer_name(holder.get(), X509_get_subject_name(signer.get()));
    X509_gmtime_adj(X509_getm_notBefore(holder.get()), wish.fromDay * DAY);
    X509_gmtime_adj(X509_getm_notAfter(holder.get()), wish.untilDay * DAY);
    X509_set_pubkey(holder.get(), holder.key.get());
    for (const auto& [kind, text] : wish.extensions) {
        const Owned<X509_EXTENSION, X509_EXTENSION_free> one(X509V3_EXT_conf_nid(nullptr, nullptr, kind, text.c_str()));
        X509_add_ext(holder.get(), one.get(), -1);
    }
    X509_sign(holder.get(), signer.key.get(), EVP_sha256());
    return holder;
}

inline Holder newAuthority(Wish wish = {.subject = "/CN=Test CA"}, const Holder* issuer = nullptr) {
    wish.extensions[NID_basic_constraints] = "critical,CA:TRUE";
    return issue(wish, issuer);
}

// While it lives the phone's clock is set, to so many days from today.
struct PhoneClockAt {
    explicit PhoneClockAt(long day) {
        const std::time_t time = std::time(nullptr) + day * DAY;
        std::tm fields{};
        time_SetSystemTime(*gmtime_r(&time, &fields));
    }
    ~PhoneClockAt() { forgetSystemTime(); }
};
