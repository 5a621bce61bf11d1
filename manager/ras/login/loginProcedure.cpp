#include "manager/ras/login/loginProcedure.h"

#include <algorithm>
#include <mutex>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/topLine.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/ras/login/guestStay.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/rasComm.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

using Kind = LoginForm::Kind;
using Line = LoginForm::Line;

constexpr auto KEY_TIMEOUT = 60s;
constexpr auto SENT_FORM_TIMEOUT = 1s;

CRASComm& registration() {
    return *CRASComm::getInstance();
}

bool allowsQuickLogin() {
    return setting<eDATA_QKLOGINSTAT>() == 1;
}

}  // namespace

LoginProcedure& LoginProcedure::instance() {
    static NeverDestroyed<LoginProcedure> procedure;
    return *procedure;
}

// --- Showing ---

void LoginProcedure::show(bool worksWithoutUser) {
    std::lock_guard lock(m_mutex);
    if (worksWithoutUser && m_form)
        return;
    removeBootStatusScreen();
    CMultiLingual::getInstance()->onLanguageSetting(eDATA_LANGSYS);
    const Credentials entry = takeInitialCredentials();
    const bool forVisitors = hasVisitingUserServers();
    const bool hidesExtension = forVisitors && registration().isRegistered();
    open(forVisitors ? Kind::visitingUser : Kind::ordinary, hidesExtension ? "" : entry.extension, worksWithoutUser);
    m_worksWithoutUser = worksWithoutUser;
    if (worksWithoutUser)
        restartFormTimer();
    if (!hasSmallDisplay())
        sendToTask(TASK_TOPLINE, worksWithoutUser ? TOP_LINE_RESET : TOP_LINE_LOG_OFF);
    sendToTask(TASK_TOPLINE, TOP_LINE_DATE, {.text = u" "});
}

// After a log-off, this also deletes the previous login if the administrator does not want it to be stored. The current
// login, which the phone may still be trying behind the form, is kept until another one is entered.
Credentials LoginProcedure::takeInitialCredentials() {
    const bool afterLogOff = std::exchange(m_afterLogOff, false);
    const bool keepsNothing = setting<eDATA_CLEAR_EXTPSWD_ON_LOGOUT>() != 0;
    if (afterLogOff && keepsNothing)
        erasePreviousCredentials();
    if (keepsNothing)
        return {};
    return afterLogOff ? Credentials{previousCredentials().extension, ""} : currentCredentials();
}

void LoginProcedure::onLoggedOff() {
    std::lock_guard lock(m_mutex);
    m_afterLogOff = true;
}

void LoginProcedure::showAfterRefusal() {
    std::lock_guard lock(m_mutex);
    registration().restartLoginTimer();
    if (phoneUser() == PhoneUser::guest)
        showToGuest();
    else
        show(false);
}

// A guest must not see the owner's extension.
void LoginProcedure::showToGuest() {
    std::lock_guard lock(m_mutex);
    open(Kind::guest, registration().isRegistered() ? "" : currentCredentials().extension, true);
    restartFormTimer();
}

// Shows the new form before removing the old one, so that no other screen appears in between.
void LoginProcedure::open(Kind kind, const std::string& extension, bool callsAllowed) {
    m_form = std::make_unique<LoginForm>(kind, extension, callsAllowed,
                                         [this](int keyClass, int id) { handleKey(keyClass, id); });
    m_sent = m_worksWithoutUser = false;
    m_typingDeadline = KEY_TIMEOUT;
    m_formTimer.cancel();
}

// The phone may register for other reasons while an optional form is being filled in.
void LoginProcedure::removeForRegistration() {
    std::lock_guard lock(m_mutex);
    if (m_sent || !isFormOptional())
        remove();
}

bool LoginProcedure::isFormOptional() const {
    return m_worksWithoutUser || (m_form && m_form->kind() == Kind::guest && phoneUser() != PhoneUser::guest);
}

bool LoginProcedure::isShown() {
    std::lock_guard lock(m_mutex);
    return m_form != nullptr;
}

bool LoginProcedure::isBeingFilledIn() {
    std::lock_guard lock(m_mutex);
    return m_form && !m_sent && !isFormOptional() && !m_typingDeadline.passed();
}

void LoginProcedure::remove() {
    m_form.reset();
    m_worksWithoutUser = false;
    m_formTimer.cancel();
}

void LoginProcedure::onOffHook() {
    std::lock_guard lock(m_mutex);
    if (m_worksWithoutUser)
        remove();
}

void LoginProcedure::closeGuestForm() {
    std::lock_guard lock(m_mutex);
    if (m_form && m_form->kind() == Kind::guest)
        remove();
}

void LoginProcedure::leaveGuestLogin() {
    std::lock_guard lock(m_mutex);
    closeGuestForm();
    if (phoneUser() == PhoneUser::guest)
        returnToOwner();
}

void LoginProcedure::returnToOwner() {
    remove();
    changeUser({UserChangeReason::refusal});
    requestFocus(UIAPP_PHONE, CCallMgr::IsStationLocked() ? UIAPP_PHONE : UIAPP_OPTIONS);
}

// --- Keys ---

void LoginProcedure::handleKey(int keyClass, int id) {
    std::lock_guard lock(m_mutex);
    if (!m_form || m_sent)
        return;
    onActivity();
    switch (keyClass) {
        case KEY_CLASS_DIAL_PAD:
            return handleDialKey(id);
        case KEY_CLASS_NAVIGATION:
            return handleNavigationKey(keyClass | id);
        case KEY_CLASS_SOFT:
            return handleSoftKey(id);
        case KEY_CLASS_FIXED:
            constexpr int OFF_HOOK_KEYS[] = {KEY_Speaker, KEY_Headset, KEY_Handset, KEY_WirelessHandset};
            if (std::ranges::count(OFF_HOOK_KEYS, keyClass | id) != 0)
                handleOffHookKey();
    }
}

void LoginProcedure::onActivity() {
    m_hasFinishedTyping = true;
    m_typingDeadline = KEY_TIMEOUT;
    registration().restartLoginTimer();
    restartFormTimer();
}

void LoginProcedure::restartFormTimer() {
    if (isFormOptional())
        m_formTimer.start(KEY_TIMEOUT, TASK_PTUNNEL, LOGIN_SCREEN_TIMEOUT, LoginTime::form);
}

void LoginProcedure::handleDialKey(int key) {
    if (key == KEY_Pound)
        return confirm(true);
    m_hasFinishedTyping = false;
}

void LoginProcedure::handleNavigationKey(int key) {
    switch (key) {
        case KEY_NavOk:
            return confirm(false);
        case KEY_NavLeft:
            return m_form->changeChoice(-1);
        case KEY_NavRight:
            return m_form->changeChoice(1);
        case KEY_NavUp:
        case KEY_NavUpPage:
            return m_form->moveSelection(-1);
        case KEY_NavDown:
        case KEY_NavDownPage:
            return m_form->moveSelection(1);
    }
}

void LoginProcedure::handleSoftKey(int position) {
    if (position == LoginForm::ENTER || (position == LoginForm::CLEAR && hasSmallDisplay()))
        return enter(false);
    if (position == LoginForm::CANCEL && m_form->kind() == Kind::guest)
        leaveGuestLogin();
}

// The user wants to make a call. Keeps the form if that is not possible.
void LoginProcedure::handleOffHookKey() {
    if (m_form->kind() != Kind::visitingUser && registration().isRegistered())
        remove();
}

// --- Entering ---

void LoginProcedure::confirm(bool byPound) {
    if (m_form->kind() != Kind::guest || m_form->isFilledIn())
        enter(byPound);
}

void LoginProcedure::enter(bool byPound) {
    const Kind kind = m_form->kind();
    if (m_form->revealNextLine())
        return;
    const Credentials credentials = typedOrStored(byPound);
    if (m_form->selected() == LoginForm::Line::extension && credentials.password.empty() &&
        !credentials.extension.empty())
        return m_form->moveSelection(1);  // the user had gone back to correct the extension
    if (kind == Kind::ordinary)
        return logIn(UserChangeReason::loginForm, credentials);
    setSetting<eDATA_GUESTDURATION>(m_form->stayHours());
    if (kind == Kind::guest)
        return logInAsGuest(credentials);
    logIn(m_form->choseVisitingUser() ? UserChangeReason::visitorForm : UserChangeReason::loginForm, credentials);
}

// Quick login: if the user types the extension of the previous user, and "#" without a password, the stored password is
// used.
Credentials LoginProcedure::typedOrStored(bool byPound) const {
    const Credentials typed = m_form->credentials();
    const Credentials previous = previousCredentials();
    const bool quick = byPound && allowsQuickLogin() && m_form->kind() != Kind::guest && !hasSmallDisplay();
    return quick && typed.password.empty() && typed.extension == previous.extension ? previous : typed;
}

// Without an extension, the phone registers without a user, even if a password was typed.
void LoginProcedure::logIn(UserChangeReason reason, const Credentials& typed) {
    m_worksWithoutUser = false;
    if (send(reason, typed.extension.empty() ? Credentials{} : typed))
        m_formTimer.start(SENT_FORM_TIMEOUT, TASK_PTUNNEL, LOGIN_SCREEN_TIMEOUT, LoginTime::sentForm);
}

void LoginProcedure::logInAsGuest(const Credentials& credentials) {
    if (credentials == Credentials{})
        return leaveGuestLogin();
    if (credentials.extension.empty())
        return showToGuest();
    if (!ownerWaits(phoneUser()) && !setUserDataAside())
        return refuseGuest();
    send(UserChangeReason::guestForm, credentials);
    remove();
}

void LoginProcedure::refuseGuest() {
    constexpr int SECONDS = 10;
    closeGuestForm();
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setTitle(TEXT_GUEST_LOGIN);
    screen->setLongLine(TEXT_LOGIN_ERROR);
    displayStatusAppScreenMsg(screen, ScreenPriority::notice, SECONDS);
    sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
}

bool LoginProcedure::send(UserChangeReason reason, const Credentials& credentials) {
    m_sent = changeUser({reason, credentials});
    return m_sent;
}

// --- Timeouts ---

void LoginProcedure::onAwaitingLogin() {
    std::lock_guard lock(m_mutex);
    m_hasFinishedTyping = false;
    if (m_sent)
        remove();
    m_sent = false;
}

void LoginProcedure::onLoginTimeout() {
    std::lock_guard lock(m_mutex);
    if (m_sent)
        return;
    if (ownerWaits(phoneUser()))
        return returnToOwner();
    const Credentials typed = m_form ? m_form->credentials() : Credentials{};
    const bool isComplete = m_hasFinishedTyping && !typed.extension.empty() && !typed.password.empty();
    send(UserChangeReason::loginForm, isComplete ? typed : Credentials{});
    remove();
}

void LoginProcedure::onFormTimeout() {
    std::lock_guard lock(m_mutex);
    if (isFormOptional())
        remove();
}

void LoginProcedure::onSentFormTimeout() {
    std::lock_guard lock(m_mutex);
    if (m_sent)
        remove();
}
