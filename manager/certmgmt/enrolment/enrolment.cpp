#include "manager/certmgmt/enrolment/enrolment.h"

#include <strings.h>

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/net/url.h"
#include "core/process/isFipsMode.h"
#include "manager/certmgmt/certificateReport.h"
#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/pendingRequests.h"
#include "manager/certmgmt/watch/certExpireAlert.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/data/setting.h"
#include "manager/data/webProxy.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/openSsl.h"
#include "manager/digcert/rsaKey.h"
#include "platform/board/phoneClock.h"

namespace {

enum class Step { request, poll };

bool sameText(const std::string& one, const std::string& other) {
    return strcasecmp(one.c_str(), other.c_str()) == 0;
}

Certificates authoritiesFor(const PendingCertRequest& request) {
    Certificates authorities = getca({request.url, request.proxy}, request.caIdentifier);
    if (authorities.empty())
        cmt_log("getca failed");
    return authorities;
}

// Returns the CA's certificate for this use. If the CA has only one, it is used for everything.
Certificate findDesiredCert(const Certificates& authorities, KeyUsage usage) {
    const auto found = std::ranges::find_if(
        authorities, [&](const Certificate& one) { return authorities.size() == 1 || hasKeyUsage(one.get(), usage); });
    return found == authorities.end() ? nullptr : *found;
}

// Accepts a certificate up to an hour before its validity begins, because the CA's clock may be ahead.
bool isValidAt(const X509* certificate, int64_t now) {
    constexpr std::chrono::seconds MAX_CLOCK_SKEW = 1h;
    return validFrom(certificate) <= now + MAX_CLOCK_SKEW.count() && now < validUntil(certificate);
}

// Returns false if peers would reject the new certificate because of its dates, for example because the CA's clock is
// wrong. There are two exceptions:
// - If the current certificate does not seem valid either, the phone's clock may be wrong. The certificate that expires
//   later is then preferred.
// - While the phone's clock is not set, the certificate must only expire after the start of the CA certificate's
//   validity.
bool isUsable(const X509* certificate, const MyCertEntry* own, const Certificates& authorities) {
    const int64_t until = validUntil(certificate), now = phoneTime();
    if (!IsSystemTimeSet())
        return validFrom(authorities.front().get()) < until;
    return isValidAt(certificate, now) ||
           (own && !isValidAt(own->certificate.get(), now) && validUntil(own->certificate.get()) < until);
}

bool install(const MyCertEntry& entry) {
    if (!store_mycerts(entry)) {
        cmt_log("cmt_enroll:Unable to add certificate to Flash");
        return false;
    }
    logNotice("The phone has a new certificate, with serial number %s", serialNumber(entry.certificate.get()).c_str());
    IPTdot1xRenewCertCallback();
    CertExpireAlert::GetInstance().updateCertTime();
    return true;
}

EnrollStatus reportNoAnswer(const PendingCertRequest& request) {
    static RateLimitedLog log;
    log.warn("The phone gets no certificate from %s for want of an answer", urlWithoutCredentials(request.url).c_str());
    return EnrollStatus::noAnswer;
}

EnrollStatus cmt_enroll(PendingCertRequest request, Step step, const Certificates& authorities) {
    if (authorities.empty())
        return reportNoAnswer(request);
    const auto own = cmt_get_mycert();
    const DCEnrollResult result =
        enroll({.server = {request.url, request.proxy},
                .details = {request.subject, cmt_get_challenge_pwd(), request.keyUsage},
                .key = request.key,
                .authority = findDesiredCert(authorities, KeyUsage::digitalSignature),
                .recipient = findDesiredCert(authorities, KeyUsage::keyEncipherment),
                .signer = request.renews && step == Step::request && own ? own->certificate : nullptr,
                .polls = step == Step::poll,
                .fipsMode = isFipsMode()});
    request.key = result.key;
    if (result.status == EnrollStatus::pending)
        return add_pendreq(request) ? EnrollStatus::pending : EnrollStatus::failed;
    if (result.status == EnrollStatus::noAnswer)
        return reportNoAnswer(request);
    if (result.status == EnrollStatus::issued && !isUsable(result.certificate.get(), own.get(), authorities)) {
        cmt_get_cert_info(result.certificate.get(), "Not valid at this time, and so not taken:", LogLevel::failure);
        return EnrollStatus::failed;
    }
    if (result.status == EnrollStatus::failed ||
        !install({result.key, result.certificate, authorities, request.url, request.caIdentifier})) {
        logFailure("The phone gets no certificate from %s", urlWithoutCredentials(request.url).c_str());
        return EnrollStatus::failed;
    }
    del_pendreq(request);
    return EnrollStatus::issued;
}

// Returns whether the phone's certificate has this subject and the current key length. extractSubject omits the same
// elements as a request does.
bool fulfils(const MyCertEntry& own, const std::string& subject) {
    const auto name = extractSubject(subject);
    const X509* certificate = own.certificate.get();
    return name && X509_NAME_cmp(name.get(), X509_get_subject_name(certificate)) == 0 &&
           keyBits(certificate) == RSA_KEY_BITS;
}

// Prefers the subject from the settings, since oneLine() escapes all non-ASCII characters of the certificate's subject.
std::string subjectToRenew(const MyCertEntry& own) {
    const auto subject = cmt_create_subject();
    return subject && fulfils(own, *subject) ? *subject : oneLine(X509_get_subject_name(own.certificate.get()));
}

bool isSameRequest(const PendingCertRequest& one, const PendingCertRequest& other) {
    return sameText(one.url, other.url) && sameText(one.subject, other.subject);
}

bool isPending(const PendingCertRequest& request) {
    return std::ranges::any_of(retrieve_pendreqs(), [&](const PendingCertRequest& other) {
        return !other.renews && isSameRequest(request, other);
    });
}

// Deletes pending requests for other certificates: if granted later, they would replace the wanted certificate.
void discardOtherRequests(const PendingCertRequest& request) {
    PendingRequests requests = retrieve_pendreqs();
    if (std::erase_if(requests, [&](const PendingCertRequest& other) { return !isSameRequest(request, other); }) > 0)
        store_pendreqs(requests);
}

}  // namespace

EnrollStatus cmt_process_enroll_lst() {
    const auto subject = cmt_create_subject();
    if (!subject)
        return EnrollStatus::failed;
    const PendingCertRequest request{.url = setting<eDATA_MYCERTURL>(),
                                     .proxy = webProxy(),
                                     .subject = *subject,
                                     .caIdentifier = setting<eDATA_MYCERTCAID>(),
                                     .keyUsage = cmt_get_X509KUsage()};
    discardOtherRequests(request);
    if (isPending(request))
        return EnrollStatus::pending;
    const auto own = cmt_get_mycert();
    const bool hasCertificate = own && fulfils(*own, request.subject);
    if (hasCertificate && sameText(own->url, request.url))
        return EnrollStatus::issued;
    const Certificates authorities = authoritiesFor(request);
    if (!hasCertificate || !std::ranges::is_permutation(authorities, own->chain, sameCert))
        return cmt_enroll(request, Step::request, authorities);
    MyCertEntry updated = *own;  // the same CA has another URL now
    updated.url = request.url;
    return store_mycerts(updated) ? EnrollStatus::issued : EnrollStatus::failed;
}

// Deletes a refused request, so that the next start or renewal sends a new one. Keeps it if the server does not reply,
// since it may have been granted.
std::optional<EnrollStatus> pollPendingRequests() {
    std::optional<EnrollStatus> status;
    for (PendingCertRequest& request : retrieve_pendreqs()) {
        request.proxy = webProxy();
        status = cmt_enroll(request, Step::poll, authoritiesFor(request));
        if (status == EnrollStatus::failed)
            del_pendreq(request);
        else if (status != EnrollStatus::noAnswer)
            break;
    }
    return status;
}

std::optional<EnrollStatus> RenewCerts() {
    const auto own = cmt_get_mycert();
    const int64_t now = phoneTime();
    if (!own || own->url.empty() || !isTime2RenewCert(own->certificate.get(), setting<eDATA_MYCERTRENEW>(), now))
        return std::nullopt;
    PendingCertRequest request{.key = own->key,
                               .url = own->url,
                               .proxy = webProxy(),
                               .subject = subjectToRenew(*own),
                               .caIdentifier = own->caIdentifier,
                               .keyUsage = cmt_get_X509KUsage(),
                               .renews = true};
    const Certificates authorities = authoritiesFor(request);
    const EnrollStatus status = cmt_enroll(request, Step::request, authorities);
    if (status != EnrollStatus::failed || validUntil(own->certificate.get()) > now)
        return status;
    // The CA may refuse a request that is signed with an expired certificate, so the phone requests a new certificate.
    request.key = nullptr;
    request.renews = false;
    return cmt_enroll(request, Step::request, authorities);
}

bool isTime2RenewCert(const X509* certificate, int percentOfLife, int64_t now) {
    constexpr int PERCENT = 100;
    const int64_t from = validFrom(certificate), until = validUntil(certificate);
    if (percentOfLife <= 0 || percentOfLife >= PERCENT || from == -1 || until == -1)
        return false;
    return until <= now || from + (until - from) / PERCENT * percentOfLife <= now;
}
