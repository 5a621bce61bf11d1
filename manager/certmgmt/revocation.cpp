/*
 * Finds out by OCSP whether certificates are still good. For a single certificate, the responder
 * URLs are collected and asked in turn until one gives a definite answer, accepted or revoked. A
 * chain file is handled by running that check on neighbouring certificates, each with the next one
 * as its issuer, so the file's order matters. The settings are read on each call, and only the
 * rate limiter of the log keeps state between calls.
 */
#include "manager/certmgmt/revocation.h"

#include <openssl/x509v3.h>
#include <unistd.h>

#include <algorithm>

#include "core/log/rateLimitedLog.h"
#include "core/net/url.h"
#include "core/process/fileStore.h"
#include "manager/certmgmt/certificateReport.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/certmgmt/tlsTrust.h"
#include "manager/data/setting.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/chainCheck.h"
#include "manager/digcert/encoding.h"
#include "manager/digcert/ocsp/ocspTransport.h"
#include "platform/files/phonePath.h"

namespace {

std::string responderNamedIn(const X509* certificate) {
    STACK_OF(OPENSSL_STRING)* urls = X509_get1_ocsp(const_cast<X509*>(certificate));
    // The list may be null if the certificate names no responder; its count is then -1 and the
    // result is empty. The first URL is copied into the string before the list is freed.
    std::string first = sk_OPENSSL_STRING_num(urls) > 0 ? sk_OPENSSL_STRING_value(urls, 0) : "";
    X509_email_free(urls);
    return first;
}

// Returns the responders from the settings and the certificate, in the order in which to ask them.
std::vector<ResponderUrl> respondersFor(const X509* certificate) {
    constexpr int CERTIFICATE_FIRST = 2;
    std::vector<ResponderUrl> responders;
    // The URL from the settings comes first. Text that is not a valid URL, such as an empty
    // setting, is left out, so the result has zero to two entries.
    for (const std::string& text : {setting<eDATA_OCSP_URI>(), responderNamedIn(certificate)})
        if (const auto url = ResponderUrl::of(text))
            responders.push_back(*url);
    if (setting<eDATA_OCSP_URI_PREF>() == CERTIFICATE_FIRST)
        std::ranges::reverse(responders);
    return responders;
}

OcspResult ocsp_check_cert(const X509* certificate, const X509* issuer, const ResponderUrl& url, Deadline deadline) {
    OcspRoute route{.prefersGet = setting<eDATA_OCSP_METHOD>() == "GET", .tls = phoneTlsOptions()};
    if (const std::string proxy = setting<eDATA_WMLPROXY>(); !proxy.empty() && !UTWEB_IsPeerInWMLExceptList(url.host))
        route.proxy = HttpTarget{proxy, setting<eDATA_WMLPORT>()};
    // The caller can shorten the route's own time limit but not extend it, so Deadline::never()
    // leaves that limit in force.
    route.deadline = earlier(deadline, route.deadline);
    // The same object encodes the request and evaluates the response, so it must be kept until the
    // reply is in.
    const OcspQuery query(certificate, issuer, setting<eDATA_OCSP_NONCE>() == 1);
    const auto response = process_responder(url, route, query.encoded());
    if (!response)
        return OCSP_UNKNOWN;
    return query.evaluate(*response, {cmt_get_trustcerts_list(TrustList::authorities),
                                      cmt_get_trustcerts_list(TrustList::ocspResponders)});
}

// The chain must not be empty. The root is taken from the verified chain, not from the end of the
// file, so merely appending the root to a file has no effect.
bool leadsToProductRoot(const Certificates& chain) {
    const Certificates verified = verifiedChain(chain.front(), chain, cmt_get_trustcerts_list(TrustList::authorities));
    return !verified.empty() && isProductRoot(verified.back().get());
}

}  // namespace

// OCSP_ACCEPT_UNK covers a last responder that does not reply, but not one whose response is invalid. That also gives
// OCSP_UNKNOWN rather than a failure, since the responder may soon work again.
OcspResult ocsp_verify(const X509* certificate, const X509* issuer, Deadline deadline) {
    if (!certificate || !issuer || setting<eDATA_OCSP_ENABLED>() == 0 || isSelfIssued(certificate))
        return OCSP_ACCEPTED;
    const std::vector<ResponderUrl> responders = respondersFor(certificate);
    if (responders.empty()) {
        cmt_log("OCSP Error - No Valid URL");
        return OCSP_CHECK_FAILED;
    }
    // Holds the result of the last responder asked. If the first does not reply and the second
    // sends an invalid response, OCSP_ACCEPT_UNK does not apply; in the opposite order it does.
    OcspResult result = OCSP_UNKNOWN;
    for (const ResponderUrl& url : responders) {
        result = ocsp_check_cert(certificate, issuer, url, deadline);
        if (result == OCSP_ACCEPTED || result == OCSP_REVOKED)
            return result;
    }
    static RateLimitedLog log;
    log.warn("Certificate status is unknown or OCSP responder is not accessible to verify %s",
             nameInLog(certificate).c_str());
    return result == OCSP_UNKNOWN && setting<eDATA_OCSP_ACCEPT_UNK>() == 1 ? OCSP_ACCEPTED : OCSP_UNKNOWN;
}

OcspResult CheckForOCSP(const std::string& path) {
    constexpr size_t MAX_CHAIN_LENGTH = 6;
    if (setting<eDATA_OCSP_ENABLED>() == 0 || access(phonePath(path).c_str(), F_OK) != 0)
        return OCSP_ACCEPTED;
    // "/tmp/chain.pem" gives 5, and so "/tmp/" and "chain.pem". Without a slash, npos + 1 wraps to
    // 0 and the whole path is the name.
    const size_t name = path.rfind('/') + 1;
    Certificates chain = loadCertChain(readWholeFile(path.substr(0, name), path.substr(name), false).value_or(""));
    // std::min is needed because resize() would otherwise fill a shorter chain with null
    // certificates.
    chain.resize(std::min(chain.size(), MAX_CHAIN_LENGTH));
    if (chain.size() < 2) {
        cmt_log("CheckForOCSP: Unable to read certificate file count %zu", chain.size());
        return OCSP_CHECK_FAILED;
    }
    // Relies on the size check above, since it reads the first certificate.
    if (leadsToProductRoot(chain))
        return OCSP_ACCEPTED;
    cmt_get_cert_info(chain.front().get(), "CheckForOCSP for", LogLevel::notice);
    // Three certificates give the pairs 0-1 and 1-2: the last one serves only as an issuer and is
    // not checked itself. The condition below treats any nonzero result as a reason to stop, so
    // OCSP_ACCEPTED must be 0.
    for (size_t index = 0; index + 1 < chain.size(); index++)
        if (const OcspResult result = ocsp_verify(chain[index].get(), chain[index + 1].get())) {
            // An unknown status stops the check as well, but is not reported as a revocation.
            if (result != OCSP_UNKNOWN)
                reportRevoked(chain[index].get());
            return result;
        }
    return OCSP_ACCEPTED;
}
