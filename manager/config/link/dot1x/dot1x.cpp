#include "manager/config/link/dot1x/dot1x.h"

#include <unistd.h>

#include "core/eventLog.h"
#include "manager/config/link/dot1x/credentialsScreen.h"
#include "manager/config/link/dot1x/supplicant.h"
#include "manager/data/CDataMgr.h"
#include "platform/host.h"
#include "platform/network/link.h"
#include "platform/taskLib.h"

namespace {

Dot1xAccount accountOfSettings() {
    CDataMgr& settings = *CDataMgr::getInstance();
    const Dot1xCertificates files = dot1xCertificates();
    return {.method = settings.getValue_str(eDATA_DOT1XEAPS),
            .identity = settings.getValue_str(eDATA_DOT1XID),
            .password = settings.getValue_str(eDATA_DOT1XPSWD),
            .certificate = files.certificate,
            .privateKey = files.privateKey,
            .trustedCas = files.trustedCas};
}

bool isComplete(const Dot1xAccount& account) {
    return account.method != "TLS" ||
           !(account.certificate.empty() || account.privateKey.empty() || account.trustedCas.empty());
}

void take(SupplicantEvent event, const std::string& method) {
    if (event == SupplicantEvent::Accepted) {
        logEvent("802.1X: the network has accepted the phone", 6, 0);
        return removeDot1xCredentialsScreen();
    }
    if (event == SupplicantEvent::Refused)
        logEvent("802.1X: the network refuses the phone", 3, 0);
    if (method != "TLS")
        showDot1xCredentialsScreen();
}

// Until the program ends or the task is asked to.
void serve(Supplicant& supplicant) {
    const Dot1xAccount account = accountOfSettings();
    if (!isComplete(account))
        logEvent("802.1X: the phone has no certificate yet", 3, 0);
    else
        supplicant.logIn(account);
    bool linkWasUp = true;
    while (supplicant.runs() && !taskStopRequested()) {
        if (const auto event = supplicant.next(sysClkRateGet()))
            take(*event, account.method);
        if (dot1xCredentialsTyped.exchange(false))
            supplicant.logIn(accountOfSettings());
        const bool linkIsUp = linkState(host().interface()).up;
        if (linkIsUp && !linkWasUp)
            supplicant.logInAgain();
        linkWasUp = linkIsUp;
    }
}

int tDot1x() {
    startInterface(host().interface());
    do {
        Supplicant supplicant(host().interface());
        serve(supplicant);
    } while (taskDelay(30 * sysClkRateGet()) == 0);
    removeDot1xCredentialsScreen();
    return 0;
}

int task = 0;

}  // namespace

int IPTdot1xSuppStart() {
    if (!hostIsBoard())
        return -1;
    if (task <= 0)
        task = taskSpawn("tDot1x", 200, 0, 0, tDot1x);
    return task > 0 ? 0 : -1;
}

void dot1xSuppStop() {
    if (task <= 0)
        return;
    taskDelete(task);
    taskJoin(task, WAIT_FOREVER);
    task = 0;
}

void IPTdot1xRenewCertCallback() {
    if (task <= 0)
        return;
    dot1xSuppStop();
    IPTdot1xSuppStart();
}

bool sendProxyLogoff(const MacAddress& computer) {
    constexpr MacAddress SWITCH_PORT{0x01, 0x80, 0xc2, 0x00, 0x00, 0x03};
    constexpr uint8_t VERSION = 1, LOGOFF = 2;
    const Descriptor socket = openLinkSocket(host().interface(), EtherType::Eapol, SWITCH_PORT);
    const auto frame = linkFrame(SWITCH_PORT, computer, EtherType::Eapol, std::array<uint8_t, 4>{VERSION, LOGOFF});
    return socket && write(socket.get(), frame.data(), frame.size()) == static_cast<ssize_t>(frame.size());
}
