#include "manager/provisioning/http/httpsTrust.h"

#include <openssl/ssl.h>

#include "manager/certmgmt/serverIdentity.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/certmgmt/tlsTrust.h"
#include "manager/digcert/chainCheck.h"
#include "platform/board/phoneClock.h"
#include "platform/console/console.h"

namespace {

bool isSignatureError(int error) {
    return error == X509_V_ERR_UNABLE_TO_DECRYPT_CERT_SIGNATURE || error == X509_V_ERR_CERT_SIGNATURE_FAILURE;
}

bool endsInProductRoot(X509_STORE_CTX* check) {
    const STACK_OF(X509)* chain = X509_STORE_CTX_get0_chain(check);
    const X509* top = sk_X509_value(chain, sk_X509_num(chain) - 1);
    return top && isProductRoot(top);
}

bool isIgnored(X509_STORE_CTX* check, Peer peer) {
    const int error = X509_STORE_CTX_get_error(check);
    if (isDateError(error))
        return !IsSystemTimeSet() || endsInProductRoot(check);
    // A phone without authorities always trusts its file server, as it would after a restart without a clock.
    const bool mayBeUnknown = !IsSystemTimeSet() || peer == Peer::fileServer;
    return !isSignatureError(error) && mayBeUnknown && !retrieve_tc_fnames(TrustList::authorities);
}

// Called by OpenSSL for each certificate of the chain: with `accepted` false for each error, then once with true.
bool verifyCertificate(bool accepted, X509_STORE_CTX* check, const std::string& host, Peer peer) {
    if (!X509_STORE_CTX_get_current_cert(check))
        return false;
    if (!accepted && !isIgnored(check, peer)) {
        printLine("The certificate of %s is refused: %s", host.c_str(),
                  X509_verify_cert_error_string(X509_STORE_CTX_get_error(check)));
        return false;
    }
    if (X509_STORE_CTX_get_error_depth(check) == 0 && !IsServerValid(check, host)) {
        X509_STORE_CTX_set_error(check, X509_V_ERR_HOSTNAME_MISMATCH);
        return false;
    }
    // The file server is trusted without a response from an OCSP responder. Otherwise a wrong OCSP setting could never
    // be corrected.
    const bool needsOcspResponse = peer != Peer::fileServer;
    return !accepted || endsInProductRoot(check) || !refusedByOcsp(check, needsOcspResponse);
}

}  // namespace

TlsOptions httpsOptions(std::function<std::string()> currentHost, Peer peer) {
    TlsOptions options = phoneTlsOptions();
    options.verify = [currentHost = std::move(currentHost), peer](bool accepted, X509_STORE_CTX* check) {
        return verifyCertificate(accepted, check, currentHost(), peer);
    };
    return options;
}
