#include "manager/ras/login/guestStay.h"

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/status/guestWarning.h"
#include "core/log/eventLog.h"
#include "core/timers/messageTimer.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/rasComm.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto CALL_POLL_INTERVAL = 1s;

enum class Stay { none, lasts, over };
std::atomic<Stay> stay{Stay::none};

MessageTimer& stayTimer() {
    static NeverDestroyed<MessageTimer> timer;
    return *timer;
}

void recheckIn(std::chrono::seconds time) {
    stayTimer().start(time, TASK_PTUNNEL, LOGIN_SCREEN_TIMEOUT, LoginTime::stay);
}

// Returns true if there is currently no server from which the guest could be logged off.
bool isLookingForItsServer() {
    return H323Control::getInstance()->isRecoveringChannel() && !CRASComm::getInstance()->isRegistered();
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
    if (!CLoginScreen1::mustGuestLeave() || isLookingForItsServer())
        return recheckIn(CALL_POLL_INTERVAL);
    logNotice("The time of the %s is over", phoneUser() == PhoneUser::visitor ? "visiting user" : "guest");
    CLoginScreen1::endStay();
    changeUser({UserChangeReason::timeOver});
}

bool CLoginScreen1::mustGuestLeave() {
    return stay == Stay::over && CCallMgr::calls().AllCallsIdle();
}

void CLoginScreen1::startStay() {
    if (stay != Stay::none)
        return;
    stay = Stay::lasts;
    recheckIn(std::chrono::hours(setting<eDATA_GUESTDURATION>()));
    startGuestWarningTimer();
}

void CLoginScreen1::endStay() {
    stay = Stay::none;
    stayTimer().cancel();
    closeGuestWarningScreen();
}
