#include "manager/certmgmt/certificateManager.h"

#include "core/log/formatText.h"
#include "core/messages/messages.h"
#include "core/messages/sendToTask.h"
#include "core/text/widenedText.h"
#include "manager/certmgmt/dot1xFiles.h"
#include "manager/certmgmt/enrolment/enrolment.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/importedCertificate.h"
#include "manager/certmgmt/store/pendingRequests.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/certmgmt/watch/certVerify.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"
#include "platform/board/phoneClock.h"
#include "platform/console/console.h"

namespace {

// These messages only occur in the two queues of this file.
constexpr MessageKind<int> ENROL{mtCONTROL, 1};  // with the id of the queue that gets the OUTCOME
constexpr MessageKind<> RECHECK{mtCONTROL, 2};
constexpr MessageKind<EnrollStatus> OUTCOME{mtCONTROL, 3};

constexpr int PRIORITY = 150, QUEUE_DEPTH = 20;
constexpr auto POLL_INTERVAL_DURING_BOOT = 1s, POLL_INTERVAL = 120s, SERVER_RETRY_INTERVAL = 30s;
constexpr auto RENEWAL_RETRY_INTERVAL = 10s, RENEWAL_CHECK_INTERVAL = 43200s;
constexpr std::chrono::seconds MIN_BACKOFF = 1min, MIN_RENEWAL_BACKOFF = 5min, MAX_BACKOFF = 1h;

std::atomic<int> managerQueue{0};

class CertificateManager {
public:
    int run();

private:
    void enrol();
    bool isEnrolmentNeeded() const;
    void poll();
    void renew();
    void report(EnrollStatus status);
    std::chrono::seconds nextBackoff();

    int m_outcomeQueue = 0;  // the queue of network set-up while it waits for the OUTCOME, otherwise 0
    std::chrono::seconds m_backoff = MIN_BACKOFF;
    Deadline m_nextEnrolment = Deadline::never(), m_nextPoll = Deadline::never();
    Deadline m_nextRenewal = Deadline::never(), m_nextRecheck = Deadline::never();
};

int CertificateManager::run() {
    while (!taskStopRequested()) {
        const Deadline next = earlier(earlier(m_nextEnrolment, m_nextRecheck), earlier(m_nextPoll, m_nextRenewal));
        const auto message = TaskMessage::receive(managerQueue, next);
        if (const auto outcomeQueue = message ? message->get(ENROL) : std::nullopt) {
            m_outcomeQueue = *outcomeQueue;
            m_nextEnrolment = Deadline::in(0s);
        }
        if (m_nextEnrolment.passed())
            enrol();
        if (m_nextPoll.passed())
            poll();
        if (m_nextRenewal.passed())
            renew();
        if (m_nextRecheck.passed() || (message && message->is(RECHECK)))
            m_nextRecheck = CertVerify::GetInstance().Verify();
    }
    return 0;
}

void CertificateManager::enrol() {
    m_nextEnrolment = Deadline::never();
    if (!isEnrolmentNeeded())
        return;
    const EnrollStatus status = cmt_process_enroll_lst();
    report(status);
    if (status == EnrollStatus::noAnswer)
        m_nextEnrolment = Deadline::in(SERVER_RETRY_INTERVAL);
    if (status == EnrollStatus::failed)
        m_nextEnrolment = Deadline::in(nextBackoff());
    m_nextRenewal = Deadline::in(RENEWAL_RETRY_INTERVAL);
}

// Returns false if network set-up has been restarted, and the phone now needs no certificate or has one from a file.
bool CertificateManager::isEnrolmentNeeded() const {
    const auto own = cmt_get_mycert();
    return m_outcomeQueue != 0 || (!setting<eDATA_MYCERTURL>().empty() && (!own || !own->url.empty()));
}

void CertificateManager::poll() {
    const EnrollStatus status = pollPendingRequests().value_or(EnrollStatus::failed);
    report(status);
    if (status == EnrollStatus::failed && !cmt_get_mycert())  // otherwise the next renewal will try again
        m_nextEnrolment = Deadline::in(nextBackoff());
}

// Exponential, since the CA may have refused permanently.
std::chrono::seconds CertificateManager::nextBackoff() {
    return std::exchange(m_backoff, std::min(2 * m_backoff, MAX_BACKOFF));
}

void CertificateManager::report(EnrollStatus status) {
    if (status == EnrollStatus::issued)
        m_backoff = MIN_BACKOFF;
    const bool bootContinues = status != EnrollStatus::pending || setting<eDATA_MYCERTWAIT>() == 0;
    if (m_outcomeQueue && bootContinues)
        sendToQueue(std::exchange(m_outcomeQueue, 0), OUTCOME, status);
    m_nextPoll = retrieve_pendreqs().empty() ? Deadline::never()
                                             : Deadline::in(m_outcomeQueue ? POLL_INTERVAL_DURING_BOOT : POLL_INTERVAL);
}

// Postpones the renewal while a request is pending, and until a user has logged in: the call server then sets the
// phone's clock.
void CertificateManager::renew() {
    if (!IsSystemTimeSet() || !userIsLoggedIn || !m_nextPoll.isNever()) {
        m_nextRenewal = Deadline::in(RENEWAL_RETRY_INTERVAL);
        return;
    }
    const auto status = RenewCerts();
    m_nextRenewal = Deadline::in(status == EnrollStatus::noAnswer ? SERVER_RETRY_INTERVAL
                                 : status == EnrollStatus::failed ? std::max(MIN_RENEWAL_BACKOFF, nextBackoff())
                                                                  : RENEWAL_CHECK_INTERVAL);
    if (status)
        report(*status);
}

void init_certmgmt() {
    retrieve_trustcerts();
    retrieve_mycerts();
    useImportedCertificate();
}

EnrollStatus awaitOutcome(int queue) {
    for (int seconds = 0; !taskStopRequested(); seconds++) {
        showBootTexts(widened(formatText("SCEP: %d secs", seconds)), TEXT_STAR_TO_PROGRAM);
        if (const auto message = TaskMessage::receive(queue, 1s))
            return message->get(OUTCOME).value_or(EnrollStatus::failed);
    }
    return EnrollStatus::failed;
}

}  // namespace

void bindCertificateDelegates() {
    dot1xCertificates.bind(writeDot1xFiles);
}

void CreateCertificateTask() {
    if (managerQueue)
        return;
    init_certmgmt();
    managerQueue = msgQCreate(QUEUE_DEPTH);
    if (taskSpawn("tCertManager", PRIORITY, 0, 0, [] { return CertificateManager().run(); }) == -1)
        printLine("Unable to spawn tCertManager Task");
}

EnrollStatus StartCertMgmtTask() {
    if (setting<eDATA_MYCERTURL>().empty()) {
        cmt_clear_mycerts();
        store_pendreqs({});
        return EnrollStatus::issued;
    }
    const int queue = msgQCreate(1);
    const EnrollStatus status = sendToQueue(managerQueue, ENROL, queue) ? awaitOutcome(queue) : EnrollStatus::failed;
    msgQDelete(queue);
    return status;
}

void recheckServerCertificates() {
    sendToQueue(managerQueue, RECHECK);
}
