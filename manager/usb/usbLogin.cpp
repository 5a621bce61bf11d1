#include "manager/usb/usbLogin.h"

#include <mutex>
#include <utility>

#include "application/53xx/phone/callMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/signOn.h"
#include "core/net/ipMode.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/rasComm.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tables/rowFor.h"

using namespace std::chrono_literals;

namespace {

bool isRegistered() {
    return serviceState() >= ServiceState::REGISTERED;
}

bool isLoggedIn(const UsbLoginProfile& login) {
    const bool sameServer = login.server == 0 || CRASComm::getInstance()->usesServer(login.server);
    return isRegistered() && sameServer && currentCredentials() == Credentials{login.extension, login.password};
}

}  // namespace

UsbLogin::UsbLogin(Scheduler& scheduler, std::function<void()> offerContacts)
    : m_scheduler(scheduler),
      m_offerContacts(std::move(offerContacts)),
      m_countdown(scheduler),
      m_returnTimer(scheduler) {}

bool UsbLogin::handleDriveAdded(const std::optional<UsbProfile>& profile, const std::string& serialNumber) {
    if (!profile)
        return refuse(Refusal::DOCUMENT);
    if (!profile->hasLogin || setting<eDATA_USBLOGINSTAT>() != 1)
        return false;
    std::optional<UsbLoginProfile> login = loginOf(*profile, serialNumber);
    if (!login)
        return refuse(Refusal::CREDENTIALS);
    if (stackConfiguredTo == IP_MODE_IPV6)
        login->server = 0;
    return start(*login);
}

bool UsbLogin::start(const UsbLoginProfile& login) {
    if (m_hasStarted && isLoggedIn(login)) {
        m_returnTimer.cancel();  // the drive was unplugged during a call, and plugged in again before its end
        sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::usbLoginBegun);
        return false;
    }
    if (!nextUserAfter(phoneUser(), UserChangeReason::drive))
        return refuse(Refusal::GUEST);
    if (isRegistered() && !CCallMgr::calls().AllCallsIdle())
        return refuse(Refusal::CALL);
    sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::usbLoginBegun);
    {
        const std::lock_guard lock(m_mutex);  // registration may call takeLoginAtStart() at this moment
        m_login = login;
    }
    if (m_hasStarted)
        countDown();
    return true;
}

// The current user stays logged in.
bool UsbLogin::refuse(Refusal reason) {
    const TextId texts[] = {phoneUser() == PhoneUser::visitor ? PROMPT_USB_LOGIN_NOT_ALLOWED_DURING_VISITING
                                                              : TEXT_USB_LOGIN_NOT_ALLOWED_DURING_GUEST_LOGIN,
                            TEXT_USB_LOGIN_NOT_ALLOWED_DURING_A_CALL, PROMPT_XML_DOCUMENT_INVALID_FAILED_TO_LOGIN,
                            PROMPT_CAN_NOT_PROCEED_FOR_USB_LOGIN, TEXT_LOGIN_ERROR};
    const bool isConflict = reason == Refusal::GUEST || reason == Refusal::CALL;
    const ScreenText text = rowFor(texts, reason);
    m_notice.show(usbScreen(isConflict ? TEXT_APPLICATION_CONFLICT : NO_TEXT_ID, text),
                  isRegistered() ? ScreenPriority::notice : ScreenPriority::start, {SK_EXIT, m_offerContacts});
    return true;
}

void UsbLogin::countDown() {
    constexpr auto TIME_TO_CANCEL = 4s;
    const auto cancel = [this] {
        m_scheduler.post([this] { cancelLogin(); });
        m_offerContacts();
    };
    m_notice.show(usbScreen(TEXT_USB_LOGIN, PROMPT_AUTOMATICALLY_LOGGING_IN_WITH_USB), ScreenPriority::start,
                  {SK_CANCEL, cancel}, {SK_LOGIN, [this] { m_scheduler.post([this] { logIn(); }); }});
    sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
    m_countdown.start(TIME_TO_CANCEL, [this] { logIn(); });
}

void UsbLogin::cancelLogin() {
    m_countdown.cancel();
    takeLogin();
}

std::optional<UsbLoginProfile> UsbLogin::takeLogin() {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_login, std::nullopt);
}

// Called after the countdown and by the soft key, possibly both. A call may have started in the meantime.
void UsbLogin::logIn() {
    m_countdown.cancel();
    const std::optional<UsbLoginProfile> login = takeLogin();
    if (!login)
        return;
    m_notice.close();
    if (!CCallMgr::calls().AllCallsIdle()) {
        refuse(Refusal::CALL);
    } else if (isRegistered() && !setUserDataAside()) {
        refuse(Refusal::FLASH_FULL);
    } else {
        changeUser({UserChangeReason::drive, Credentials{login->extension, login->password}, login->server});
        sendToTask(TASK_ALERT, ALERT_FEEDBACK);
    }
}

void UsbLogin::handleDriveRemoved() {
    cancelLogin();
    m_notice.close();
    sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::usbLoginEnded);
    logPreviousUserIn();
}

void UsbLogin::logPreviousUserIn() {
    if (phoneUser() == PhoneUser::driveUser && !CCallMgr::calls().AllCallsIdle())
        return m_returnTimer.start(500ms, [this] { logPreviousUserIn(); });
    changeUser({UserChangeReason::driveGone});
}

std::optional<UsbLoginProfile> UsbLogin::takeLoginAtStart() {
    m_hasStarted = true;
    return takeLogin();
}
