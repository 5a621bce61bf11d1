/*
 * Keeps a map of named connections with their certificates, and judges them one after another in
 * Verify(). An accepted certificate stays registered, an unknown status is tolerated until a
 * common deadline, and with any other result the entry is removed and its callback run. The lock
 * is held only to copy or change the map, so Register() and Unregister() do not wait for a
 * responder.
 */
#include "manager/certmgmt/watch/certVerify.h"

#include <mutex>

#include "manager/certmgmt/revocation.h"
#include "manager/data/setting.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/certificateFacts.h"
#include "platform/board/phoneClock.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr size_t MAX_REGISTRATIONS = 5;

bool IsCertExpired(const X509* certificate) {
    // While the clock is not set, no certificate counts as expired.
    return IsSystemTimeSet() && validUntil(certificate) <= phoneTime();
}

}  // namespace

CertVerify& CertVerify::GetInstance() {
    static NeverDestroyed<CertVerify> only;
    return *only;
}

bool CertVerify::Register(const std::string& name, X509* certificate, X509* issuer, Callback callback) {
    if (!certificate || !issuer || !callback)
        return false;
    auto registration = std::make_shared<Registration>(shared(certificate), shared(issuer), std::move(callback));
    std::lock_guard lock(m_mutex);
    // emplace() leaves an existing entry of the same name untouched and reports false.
    return m_registrations.size() < MAX_REGISTRATIONS && m_registrations.emplace(name, std::move(registration)).second;
}

bool CertVerify::Unregister(const std::string& name) {
    std::lock_guard lock(m_mutex);
    return m_registrations.erase(name) > 0;
}

// Works on a copy of the list: a check takes seconds, in which a connection may end and another one reuse its name.
Deadline CertVerify::Verify() {
    constexpr auto UNKNOWN_STATUS_TIMEOUT = 1h;
    constexpr auto UNKNOWN_STATUS_RETRY_INTERVAL = 30s;
    bool isAnyUnknown = false;
    for (const auto& entry : registrations()) {
        const auto& [certificate, issuer, callback] = *entry.second;
        // An expired certificate is rejected without asking a responder.
        const OcspResult status =
            IsCertExpired(certificate.get()) ? OCSP_CHECK_FAILED : ocsp_verify(certificate.get(), issuer.get());
        // All connections share this deadline. If one status becomes unknown at 10:00 and another
        // at 10:40, both are tolerated only until 11:00. It is cleared after a pass in which no
        // unknown status was tolerated.
        if (status == OCSP_UNKNOWN && m_unknownStatusDeadline.isNever())
            m_unknownStatusDeadline = Deadline::in(UNKNOWN_STATUS_TIMEOUT);
        const bool isTolerated = status == OCSP_UNKNOWN && !m_unknownStatusDeadline.passed();
        isAnyUnknown |= isTolerated;
        if (status == OCSP_ACCEPTED || isTolerated)
            continue;
        // Removing the entry first decides who ends the connection: if Unregister() was faster,
        // the callback is not run.
        if (!remove(entry))
            continue;
        cmt_log("verify certificate failed %s - terminate connection", entry.first.c_str());
        callback(certificate.get());
    }
    if (isAnyUnknown)
        return Deadline::in(UNKNOWN_STATUS_RETRY_INTERVAL);
    m_unknownStatusDeadline = Deadline::never();
    const std::chrono::hours interval(setting<eDATA_SERVER_CERT_RECHECK_HOURS>());
    return interval == 0h ? Deadline::never() : Deadline::in(interval);
}

CertVerify::Registrations CertVerify::registrations() const {
    std::lock_guard lock(m_mutex);
    return m_registrations;
}

bool CertVerify::remove(const Registrations::value_type& entry) {
    std::lock_guard lock(m_mutex);
    // Compares the name and the pointer to the registration, so a newer connection with the same
    // name does not match.
    return std::erase_if(m_registrations, [&](const auto& other) { return other == entry; }) > 0;
}
