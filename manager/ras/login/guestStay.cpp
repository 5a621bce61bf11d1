#include "manager/ras/login/guestStay.h"

#include "application/uimgr/services/status/guestWarning.h"
#include "core/log/eventLog.h"
#include "core/timers/messageTimer.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/rasComm.h"

namespace {

constexpr auto BETWEEN_LOOKS_AT_THE_CALL = 1s;

MessageTimer& stay() {
    static MessageTimer& timer = *new MessageTimer;
    return timer;
}

void stayFor(std::chrono::seconds time) {
    stay().start(time, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::stay);
}

void endStay() {
    const bool visiting = CLoginScreen1::isGuestLoginActive();
    logNotice("The time of the %s is over", visiting ? "visiting user" : "guest");
    closeGuestWarningScreen();
    CLoginScreen1::closeGuestScreen();
    CLoginScreen1::setGuestLoginOption(false);
    loginFlags.guestScreen = false;
    CRASComm::getInstance()->logOffPhone(true, visiting);
    if (visiting)
        return;
    storeCurrentCredentials(ownerCredentials());
    CLoginScreen1::sendExtPass(ownerCredentials());
}

}  // namespace

bool hasVisitingUserServers() {
    const CServerList& servers = setting<eDATA_VUMCIPADD>();
    for (int position = 1; position <= servers.count(); ++position)
        if (const CServerList::Entry server = servers.getNth(position); server && server->ip != 0)
            return true;
    return false;
}

void onGuestStayOver() {
    const H323Control& failover = *H323Control::getInstance();
    if (failover.isRecoveringLink() || failover.GetCallState())
        return stayFor(BETWEEN_LOOKS_AT_THE_CALL);
    endStay();
}

bool CLoginScreen1::isGuestLoginActive() {
    return setting<eDATA_NVVU>() == 1 && hasVisitingUserServers();
}

void CLoginScreen1::setVisitingUserMode(bool on) {
    setSetting<eDATA_NVVU>(on);
}

bool CLoginScreen1::guestLoginOption() {
    return setting<eDATA_NVOPTGUESTLOGIN>() == 1;
}

void CLoginScreen1::setGuestLoginOption(bool on) {
    setSetting<eDATA_NVOPTGUESTLOGIN>(on);
}

void CLoginScreen1::StartGuestDurationTimer() {
    stayFor(std::chrono::hours(setting<eDATA_GUESTDURATION>()));
    startGuestWarningTimer();
}

void CLoginScreen1::stopGuestDurationTimer() {
    stay().cancel();
    closeGuestWarningScreen();
}

bool CLoginScreen1::isGuestDurationRunning() {
    return stay().isRunning();
}
