/*
 * Keeps one list of watched certificates behind a lock and checks it from a background task.
 * Init() fills the list before the task starts, and watchStore() and updateCertTime() change it
 * later. Once the phone's clock is set, the task calls expireAlert() daily, which copies the due
 * entries out under the lock. warnAbout() then logs and shows each copy without the lock, so a
 * screen left open for days does not block an update of the list.
 */
#include "manager/certmgmt/watch/certExpireAlert.h"

#include <mutex>

#include "core/log/eventLog.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/certmgmt/watch/expiryScreen.h"
#include "manager/data/setting.h"
#include "manager/digcert/certificateFacts.h"
#include "platform/board/phoneClock.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 250, DAYS_PER_WEEK = 7;
constexpr std::chrono::seconds DAY = 24h;

bool expiresSoon(const CertExpireAlert::Watched& watched, int64_t now) {
    // A setting of 0 turns the warning off for that kind of certificate. With 14 days the limit is
    // 14 * 86400 = 1209600 seconds; an expired certificate gives a negative difference and so
    // still counts.
    const int days = watched.role == CertExpireAlert::Watched::product ? setting<eDATA_CERT_WARNING_DAYS_ZELT>()
                                                                       : setting<eDATA_CERT_WARNING_DAYS>();
    return days > 0 && validUntil(watched.certificate.get()) - now <= days * DAY.count();
}

// The screen closes if the certificate does not expire soon after all: the phone's clock may have been wrong at first.
void warnAbout(const CertExpireAlert::Watched& watched) {
    const X509* certificate = watched.certificate.get();
    logWarning("%s with subject %.64s ,issuer %.64s ,serial number %.64s expires at %s",
               watched.role == CertExpireAlert::Watched::product ? "ZELT Product Certificate" : "Certificate",
               subjectName(certificate).c_str(), issuerName(certificate).c_str(), serialNumber(certificate).c_str(),
               expiryText(certificate).c_str());
    showExpiryScreen(certificate, [&] { return expiresSoon(watched, phoneTime()); });
}

int tCertExpireAlert() {
    // Until the clock is set, the dates cannot be compared with anything useful. A result other
    // than 0 from taskDelay() ends the task.
    while (!IsSystemTimeSet())
        if (taskDelay(10s) != 0)
            return 0;
    do {
        for (const auto& watched : CertExpireAlert::GetInstance().expireAlert(phoneTime()))
            warnAbout(watched);
    } while (taskDelay(DAY) == 0);
    return 0;
}

}  // namespace

CertExpireAlert& CertExpireAlert::GetInstance() {
    static NeverDestroyed<CertExpireAlert> only;
    return *only;
}

void CertExpireAlert::Init() {
    watchStore();
    if (taskSpawn("tCertExpireAlert", PRIORITY, 0, 0, tCertExpireAlert) == -1)
        printLine("Fail to start tCertExpireAlert thread");
}

void CertExpireAlert::watchStore() {
    std::vector<Watched> watched;
    if (const Certificates product = cmt_load_product_certs(); !product.empty())
        watched.push_back({product.front(), Watched::product});
    for (const TrustList list : {TrustList::authorities, TrustList::ocspResponders})
        for (const Certificate& certificate : cmt_get_trustcerts_list(list))
            watched.push_back({certificate, Watched::trusted});
    {
        // The list is built before the lock is taken, so loading the store does not hold up
        // expireAlert(). The new entries start with daysExpiring at 0, so a certificate that was
        // already reported is reported again at the next check.
        std::lock_guard lock(m_mutex);
        m_watched = std::move(watched);
    }
    // Adds the phone's own certificate, which the new list lacks. It takes the lock itself, hence
    // the block above.
    updateCertTime();
}

void CertExpireAlert::updateCertTime() {
    const auto own = cmt_get_mycert();
    std::lock_guard lock(m_mutex);
    std::erase_if(m_watched, [](const Watched& watched) { return watched.role == Watched::device; });
    if (own)
        m_watched.push_back({own->certificate, Watched::device});
}

std::vector<CertExpireAlert::Watched> CertExpireAlert::expireAlert(int64_t now) {
    std::lock_guard lock(m_mutex);
    std::vector<Watched> due;
    for (Watched& watched : m_watched) {
        // The count rises only on days when the certificate expires soon. The old values 0, 7 and
        // 14 give a warning, which means the first, eighth and fifteenth such check.
        if (expiresSoon(watched, now) && watched.daysExpiring++ % DAYS_PER_WEEK == 0)
            due.push_back(watched);
    }
    return due;
}
