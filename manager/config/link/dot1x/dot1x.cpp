#include "manager/config/link/dot1x/dot1x.h"

#include <algorithm>
#include <atomic>
#include <chrono>

#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/threads/backgroundTask.h"
#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"
#include "manager/config/link/dot1x/supplicant.h"
#include "manager/data/setting.h"
#include "platform/host/host.h"
#include "platform/network/link.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 200;
BackgroundTask supplicantTask{"tDot1x", PRIORITY};
std::atomic<Dot1xMethod> method{DOT1X_METHOD_NOT_SET};
std::atomic<bool> isAuthenticated{false};

Dot1xAccount accountOfSettings() {
    const Dot1xCertificates files = dot1xCertificates();
    return {.method = method == DOT1X_TLS ? "TLS" : "MD5",
            .identity = setting<eDATA_DOT1XID>(),
            .password = setting<eDATA_DOT1XPSWD>(),
            .certificate = files.certificate,
            .privateKey = files.privateKey,
            .trustedCas = files.trustedCas};
}

void logIn(Supplicant& supplicant) {
    const Dot1xAccount account = accountOfSettings();
    if (method == DOT1X_TLS &&
        (account.certificate.empty() || account.privateKey.empty() || account.trustedCas.empty()))
        logFailure("802.1X: the phone has no certificate yet");
    else if (!supplicant.logIn(account))
        logFailure("802.1X: the supplicant does not take the account");
}

// Limits the time for the result of an authentication. If the phone answers a challenge that the switch has just
// abandoned, no result arrives, and the supplicant ignores the next challenge. So the authentication must then be
// restarted. The timeout doubles each time, in case the server is only slow.
class ResultTimer {
public:
    void start() { m_due = Deadline::in(m_timeout); }
    void reset() { *this = {}; }

    bool handleTimeout() {
        if (!m_due.passed())
            return false;
        m_due = Deadline::never();
        m_timeout = std::min(2 * m_timeout, MAX_TIMEOUT);
        return true;
    }

private:
    static constexpr std::chrono::seconds MIN_TIMEOUT{10}, MAX_TIMEOUT{160};
    std::chrono::seconds m_timeout = MIN_TIMEOUT;
    Deadline m_due = Deadline::never();
};

void handle(SupplicantEvent event, ResultTimer& resultTimer) {
    if (event == SupplicantEvent::Challenged)
        return resultTimer.start();
    static RateLimitedLog log;  // some switches authenticate every few seconds
    resultTimer.reset();
    isAuthenticated = event == SupplicantEvent::Accepted;
    if (isAuthenticated) {
        log.info("802.1X: the network has accepted the phone");
        return removeDot1xScreens();
    }
    const bool refused = event == SupplicantEvent::Refused;
    if (refused)
        log.warn("802.1X: the network refuses the phone");
    if (method == DOT1X_MD5)
        showDot1xCredentialsScreen(refused);
    else if (refused)
        showDot1xRefusal();
}

// Returns when the program has ended, or the task has been told to stop.
void serve(Supplicant& supplicant) {
    logIn(supplicant);
    bool linkWasUp = true;
    ResultTimer resultTimer;
    while (supplicant.isRunning() && !taskStopRequested()) {
        const auto event = supplicant.waitForEvent(500ms);
        if (dot1xCredentialsTyped.exchange(false))
            logIn(supplicant);  // an event at this point belongs to the previous account
        else if (event)
            handle(*event, resultTimer);
        if (dot1xCredentialsShown && !dot1xInput)
            removeDot1xScreens();  // the link is down, so no switch is waiting for credentials
        const bool linkIsUp = linkState(host().interface()).up;
        if (!linkIsUp)
            isAuthenticated = false;
        else if (!linkWasUp || resultTimer.handleTimeout())
            supplicant.logInAgain();
        linkWasUp = linkIsUp;
    }
}

int tDot1x() {
    constexpr auto START_INTERVAL = 30s;
    startInterface(host().interface());
    do {
        if (Supplicant supplicant(host().interface()); supplicant.isRunning())
            serve(supplicant);
        isAuthenticated = false;
        removeDot1xScreens();
    } while (taskDelay(START_INTERVAL) == 0);
    return 0;
}

}  // namespace

int IPTdot1xEapsInit(const std::string& methods) {
    if (methods != "MD5" && methods != "TLS") {
        logFailure("802.1X: the settings name a method that the phone does not know");
        return -1;
    }
    method = methods == "TLS" ? DOT1X_TLS : DOT1X_MD5;
    return 0;
}

Dot1xMethod dot1xMethod() {
    return method;
}

int IPTdot1xSuppStart() {
    if (!host().ownsNetwork())
        return -1;
    if (method == DOT1X_METHOD_NOT_SET && IPTdot1xEapsInit(setting<eDATA_DOT1XEAPS>()) != 0)
        return -1;
    return supplicantTask.start(tDot1x) ? 0 : -1;
}

void dot1xSuppStop() {
    supplicantTask.stop();
}

bool dot1xIsPending() {
    return supplicantTask.isRunning() && !isAuthenticated;
}

void IPTdot1xRenewCertCallback() {
    if (!supplicantTask.isRunning())
        return;
    dot1xSuppStop();
    IPTdot1xSuppStart();
}
