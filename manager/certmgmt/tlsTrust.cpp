/*
 * Supplies the options, certificates and verification callback for the phone's TLS connections.
 * phoneTlsOptions() gives the basic set, and withRevocation() wraps its callback so that
 * certificates it accepts are also checked by OCSP. Certificates are taken from the stores when a
 * context is loaded, so a later change does not reach that context. The one state of a handshake,
 * its OCSP deadline, is attached to the X509_STORE_CTX.
 */
#include "manager/certmgmt/tlsTrust.h"

#include <openssl/ssl.h>

#include "manager/certmgmt/certificateReport.h"
#include "manager/certmgmt/revocation.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/setting.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/chainCheck.h"
#include "platform/board/phoneClock.h"

namespace {

bool loadCertificates(SSL_CTX* context) {
    // The result is ignored, because a phone without its own certificate can still verify servers.
    addDeviceCertificate(context);
    return cmt_add_trustcerts_to_ctx(context);
}

// Returns one deadline for all OCSP requests of a TLS handshake, since the server is waiting.
Deadline ocspDeadline(X509_STORE_CTX* check) {
    constexpr auto OCSP_TIMEOUT = 10s;
    // The index is registered once for the process. OpenSSL calls the lambda when it frees the
    // context's data, which deletes the deadline.
    static const int index = X509_STORE_CTX_get_ex_new_index(
        0, nullptr, nullptr, nullptr,
        [](void*, void* deadline, CRYPTO_EX_DATA*, int, long, void*) { delete static_cast<Deadline*>(deadline); });
    // The first request starts the time and later ones share it: if the first takes 7 s, 3 s
    // remain for the rest.
    if (!X509_STORE_CTX_get_ex_data(check, index))
        X509_STORE_CTX_set_ex_data(check, index, new Deadline(OCSP_TIMEOUT));
    return *static_cast<Deadline*>(X509_STORE_CTX_get_ex_data(check, index));
}

// While the clock is not set, a date error says nothing about the certificate. Other errors still
// refuse it.
bool ignoreUnknownDate(bool accepted, X509_STORE_CTX* check) {
    return accepted || (isDateError(X509_STORE_CTX_get_error(check)) && !IsSystemTimeSet());
}

}  // namespace

TlsOptions phoneTlsOptions() {
    return {.onlyTls12 = setting<eDATA_TLS_VERSION>() == 1,
            .secureRenegotiation = setting<eDATA_TLS_SECURE_RENEG>() == 1,
            .loadCertificates = loadCertificates,
            .verify = ignoreUnknownDate};
}

TlsOptions withRevocation(TlsOptions options) {
    options.verify = [verify = std::move(options.verify)](bool accepted, X509_STORE_CTX* check) {
        if (!verify(accepted, check))
            return false;
        // OpenSSL calls this again with `accepted` for a certificate whose error was ignored, so each certificate is
        // checked once.
        const STACK_OF(X509)* chain = X509_STORE_CTX_get0_chain(check);
        const int root = sk_X509_num(chain) - 1;
        // In a chain of three, `root` is 2: depth 1 is checked with issuer 2, and depth 0 with
        // issuer 1. The root has no issuer above it to check with.
        return !accepted || X509_STORE_CTX_get_error_depth(check) == root ||
               isProductRoot(sk_X509_value(chain, root)) || !refusedByOcsp(check);
    };
    return options;
}

bool cmt_add_trustcerts_to_ctx(SSL_CTX* context) {
    // The OCSP signers are not loaded here, so being in their list does not make a certificate a
    // CA for servers.
    return loadCerts2X509Store(SSL_CTX_get_cert_store(context), cmt_get_trustcerts_list(TrustList::authorities));
}

// Returns false both without a certificate and on an error, but logs only the error.
bool addDeviceCertificate(SSL_CTX* context) {
    const auto own = cmt_get_mycert();
    if (!own)
        return false;
    if (SSL_CTX_use_cert_and_key(context, own->certificate.get(), own->key.get(), nullptr, 1) != 1) {
        cmt_fail("error setting client certificate");
        return false;
    }
    return true;
}

bool isDateError(int error) {
    return error == X509_V_ERR_CERT_NOT_YET_VALID || error == X509_V_ERR_CERT_HAS_EXPIRED ||
           error == X509_V_ERR_ERROR_IN_CERT_NOT_BEFORE_FIELD || error == X509_V_ERR_ERROR_IN_CERT_NOT_AFTER_FIELD;
}

// Must not be called for the last certificate of the chain, since the issuer is taken from the
// next position. Without `requiresOcspResponse`, only OCSP_REVOKED refuses; with it, everything
// but OCSP_ACCEPTED does.
bool refusedByOcsp(X509_STORE_CTX* check, bool requiresOcspResponse) {
    const X509* certificate = X509_STORE_CTX_get_current_cert(check);
    const X509* issuer = sk_X509_value(X509_STORE_CTX_get0_chain(check), X509_STORE_CTX_get_error_depth(check) + 1);
    const OcspResult result = ocsp_verify(certificate, issuer, ocspDeadline(check));
    if (result == OCSP_ACCEPTED || (!requiresOcspResponse && result != OCSP_REVOKED))
        return false;
    if (result != OCSP_UNKNOWN)
        reportRevoked(certificate);
    // The result itself becomes the verification error, so that the handshake fails with this
    // reason.
    X509_STORE_CTX_set_error(check, result);
    return true;
}
