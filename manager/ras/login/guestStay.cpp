#include "manager/ras/login/guestStay.h"

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/status/guestWarning.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/timers/messageTimer.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userSwitch.h"
#include "manager/ras/rasComm.h"

namespace {

constexpr auto BETWEEN_LOOKS_AT_THE_CALL = 1s;

enum class Stay { none, lasts, over };
std::atomic<Stay> stay{Stay::none};

MessageTimer& stayTimer() {
    static MessageTimer& timer = *new MessageTimer;
    return timer;
}

void lookAgainIn(std::chrono::seconds time) {
    stayTimer().start(time, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::stay);
}

void endStay() {
    const bool visiting = CLoginScreen1::isGuestLoginActive();
    logNotice("The time of the %s is over", visiting ? "visiting user" : "guest");
    if (!visiting)
        return CLoginScreen1::returnToOwner();
    CLoginScreen1::stopGuestDurationTimer();
    CRASComm::getInstance()->logOffPhone(true, true);
}

// Until then there is no server to log off from.
bool isLookingForItsServer() {
    return H323Control::getInstance()->isRecoveringLink() && !CRASComm::getInstance()->isRegistered();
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
    if (Stay before = Stay::lasts; !stay.compare_exchange_strong(before, Stay::over) && before == Stay::none)
        return;
    if (CLoginScreen1::mustGuestLeave() && !isLookingForItsServer())
        endStay();
    else
        lookAgainIn(BETWEEN_LOOKS_AT_THE_CALL);
}

bool CLoginScreen1::mustGuestLeave() {
    return stay == Stay::over && CCallMgr::calls().AllCallsIdle();
}

void CLoginScreen1::returnToOwner() {
    closeGuestScreen();
    stopGuestDurationTimer();
    if (phoneUser() == PhoneUser::ofDrive)
        setSetting<eDATA_NVUSBLOGIN>(USB_USER_HAS_GONE);
    setSetting<eDATA_NVLOGOFF>(1);  // the last login is not the one to go on with after a power failure
    storeCurrentCredentials(ownerCredentials());
    setGuestLoginOption(false);
    sendToTask(TASK_PTUNNEL, LOG_OFF, {});
    sendExtPass(ownerCredentials());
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
    stay = Stay::lasts;
    lookAgainIn(std::chrono::hours(setting<eDATA_GUESTDURATION>()));
    startGuestWarningTimer();
}

void CLoginScreen1::stopGuestDurationTimer() {
    stay = Stay::none;
    stayTimer().cancel();
    closeGuestWarningScreen();
}

bool CLoginScreen1::isGuestDurationRunning() {
    return stay != Stay::none;
}
