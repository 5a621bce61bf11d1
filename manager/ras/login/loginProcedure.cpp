#include "manager/ras/login/loginProcedure.h"

#include <algorithm>
#include <mutex>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/topLine.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/login/guestStay.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/rasComm.h"

namespace {

using Kind = LoginForm::Kind;
using Line = LoginForm::Line;

constexpr auto FOR_THE_NEXT_KEY = 60s;
constexpr auto AFTER_SENDING = 1s;

CRASComm& registration() {
    return *CRASComm::getInstance();
}

bool allowsQuickLogin() {
    return setting<eDATA_QKLOGINSTAT>() == 1;
}

bool registersUnnamed() {
    return setting<eDATA_UNNAMEDSTAT>() == 1;
}

// What a form begins with. Also forgets what the administrator does not want kept.
Credentials prepareCredentials() {
    const bool afterLogOff = loginFlags.attemptLogoff.exchange(false);
    const bool keepsNothing = setting<eDATA_CLEAR_EXTPSWD_ON_LOGOUT>() != 0;
    if (afterLogOff) {
        setSetting<eDATA_NVLOGOFF>(1);
        CDataMgr::getInstance()->commit();
    }
    if (afterLogOff && keepsNothing) {
        storeCurrentCredentials({});
        erasePreviousCredentials();
    }
    if (!allowsQuickLogin())
        eraseCurrentPassword();
    if (keepsNothing)
        return {};
    return afterLogOff ? Credentials{previousCredentials().extension, ""} : currentCredentials();
}

// The owner's extension is none of a guest's business.
bool showsLastExtensionToGuest() {
    return !registration().isRegistered() || loginFlags.guestRejected || registration().hasPasswordError();
}

bool ownerIsLoggedIn() {
    return !loginFlags.guestRejected && !CLoginScreen1::guestLoginOption() && !registration().hasPasswordError();
}

}  // namespace

LoginProcedure& LoginProcedure::instance() {
    static LoginProcedure& procedure = *new LoginProcedure;
    return procedure;
}

// --- Showing ---

void LoginProcedure::show(bool offered) {
    std::lock_guard lock(m_mutex);
    if (offered && m_form)
        return;
    removeBootStatusScreen();
    CMultiLingual::getInstance()->onLanguageSetting(eDATA_LANGSYS);
    const Credentials entry = prepareCredentials();
    const bool forVisitors = hasVisitingUserServers();
    CLoginScreen1::setVisitingUserMode(false);
    loginFlags.guestScreen = forVisitors;
    loginFlags.screenShown = true;
    const bool hidesExtension = forVisitors && !showsLastExtensionToGuest();
    open(forVisitors ? Kind::visitingUser : Kind::ordinary, hidesExtension ? "" : entry.extension, offered);
    m_offered = offered;
    if (offered)
        m_formTimer.start(FOR_THE_NEXT_KEY, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::form);
    if (!hasSmallDisplay())
        sendToTask(TASK_TOPLINE, offered ? TOP_LINE_ORDINARY : TOP_LINE_LOG_OFF);
    sendToTask(TASK_TOPLINE, TOP_LINE_DATE, {.text = u" "});
}

void LoginProcedure::showAfterRefusal() {
    std::lock_guard lock(m_mutex);
    if (loginFlags.guestScreen && !hasVisitingUserServers())
        return showToGuest();
    registration().restartLoginTimer();
    show(false);
}

void LoginProcedure::showToGuest() {
    std::lock_guard lock(m_mutex);
    const Credentials entry = currentCredentials();
    if (!loginFlags.guestScreen && ownerIsLoggedIn())
        storeOwnerCredentials(entry);  // a phone without a user has no owner: it must not go to the last one
    loginFlags.guestScreen = true;
    open(Kind::guest, showsLastExtensionToGuest() ? entry.extension : "", true);
    startGuestFormTimer();
}

void LoginProcedure::startGuestFormTimer() {
    m_guestFormTimer.start(FOR_THE_NEXT_KEY, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::guestForm);
}

// The new form is posted before the old one goes, so that nothing shows between them.
void LoginProcedure::open(Kind kind, const std::string& extension, bool dialOut) {
    m_form =
        std::make_unique<LoginForm>(kind, extension, dialOut, [this](int keyClass, int id) { takeKey(keyClass, id); });
    m_sent = m_offered = false;
    m_userIsThere = FOR_THE_NEXT_KEY;
    m_formTimer.cancel();
    CUIMgr::getInstance()->guestLoginHasFocus = kind == Kind::guest;
}

// A phone without a user may well register while somebody is logging in.
void LoginProcedure::giveWay() {
    std::lock_guard lock(m_mutex);
    if (m_sent || !isBesideRegistration())
        remove();
}

bool LoginProcedure::isBesideRegistration() const {
    return m_offered || (m_form && m_form->kind() == Kind::guest && ownerIsLoggedIn());
}

bool LoginProcedure::isBeingFilledIn() {
    std::lock_guard lock(m_mutex);
    return m_form && !m_sent && !isBesideRegistration() && !m_userIsThere.passed();
}

bool LoginProcedure::isOpenForGuest() {
    std::lock_guard lock(m_mutex);
    return m_form && m_form->kind() == Kind::guest;
}

// After a form that has sent nothing, the next registration is not that of a guest.
void LoginProcedure::remove() {
    if (m_form && !m_sent)
        loginFlags.guestScreen = false;
    m_form.reset();
    m_offered = false;
    m_formTimer.cancel();
    loginFlags.screenShown = false;
    CUIMgr::getInstance()->guestLoginHasFocus = false;
}

void LoginProcedure::withdrawOffer() {
    std::lock_guard lock(m_mutex);
    if (m_offered)
        remove();
}

void LoginProcedure::closeGuestForm() {
    std::lock_guard lock(m_mutex);
    loginFlags.guestScreen = false;
    m_guestFormTimer.cancel();
    remove();
}

void LoginProcedure::leaveGuestLogin() {
    std::lock_guard lock(m_mutex);
    if (ownerIsLoggedIn())
        return closeGuestForm();
    restoreOwner();
}

// --- Keys ---

void LoginProcedure::takeKey(int keyClass, int id) {
    std::lock_guard lock(m_mutex);
    if (!m_form || m_sent)
        return;
    noteActivity();
    switch (keyClass) {
        case KEY_CLASS_DIAL_PAD:
            return takeDialKey(id);
        case KEY_CLASS_NAVIGATION:
            return takeNavigationKey(keyClass | id);
        case KEY_CLASS_SOFT:
            return takeSoftKey(id);
        case KEY_CLASS_FIXED:
            constexpr int OFF_HOOK_KEYS[] = {KEY_Speaker, KEY_Headset, KEY_Handset, KEY_WirelessHandset};
            if (std::ranges::count(OFF_HOOK_KEYS, keyClass | id) != 0)
                takeOffHook();
    }
}

void LoginProcedure::noteActivity() {
    loginFlags.entryMade = true;
    m_userIsThere = FOR_THE_NEXT_KEY;
    if (m_form->kind() == Kind::guest)
        startGuestFormTimer();
    if (m_offered && registersUnnamed())
        m_formTimer.start(FOR_THE_NEXT_KEY, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::form);
    else
        m_formTimer.cancel();
}

void LoginProcedure::takeDialKey(int key) {
    if (key == KEY_Pound)
        return confirm(true);
    loginFlags.entryMade = false;
    registration().restartLoginTimer();
}

void LoginProcedure::takeNavigationKey(int key) {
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

void LoginProcedure::takeSoftKey(int position) {
    if (position == LoginForm::ENTER || (position == LoginForm::CLEAR && hasSmallDisplay()))
        return enter(false);
    if (position == LoginForm::CANCEL && m_form->kind() == Kind::guest)
        return leaveGuestLogin();
    const bool erases = position == LoginForm::BACKSPACE || position == LoginForm::CLEAR;
    if (erases && m_form->kind() == Kind::ordinary && m_form->selected() == Line::password)
        eraseCurrentPassword();
}

// Only a phone that can make a call gives way to one.
void LoginProcedure::takeOffHook() {
    if (m_form->kind() != Kind::visitingUser && registration().isRegistered() && !loginFlags.guestRejected)
        closeGuestForm();
}

// --- Entering ---

void LoginProcedure::confirm(bool byPound) {
    if (m_form->kind() != Kind::guest || m_form->isFilledIn())
        enter(byPound);
}

void LoginProcedure::enter(bool byPound) {
    const Kind kind = m_form->kind();
    const bool onExtension = m_form->selected() == Line::extension;
    if (m_form->revealNextLine()) {
        if (kind == Kind::ordinary && onExtension && m_form->typed().extension != previousCredentials().extension)
            eraseCurrentPassword();
        return;
    }
    const Credentials credentials = typedOrRemembered(byPound);
    if (kind == Kind::ordinary)
        return logIn(credentials);
    setSetting<eDATA_GUESTDURATION>(m_form->hours());
    if (kind == Kind::guest)
        return logInAsGuest(credentials);
    CLoginScreen1::setVisitingUserMode(m_form->asVisitingUser());
    loginFlags.guestScreen = false;
    logIn(credentials);
}

// Quick login: "#" in place of the password brings the last user back.
Credentials LoginProcedure::typedOrRemembered(bool byPound) const {
    const Credentials typed = m_form->typed();
    const Credentials previous = previousCredentials();
    const bool quick = byPound && allowsQuickLogin() && m_form->kind() != Kind::guest && !hasSmallDisplay();
    if (!quick || !typed.password.empty() || typed.extension != previous.extension)
        return typed;
    return m_form->selected() == Line::extension ? Credentials{typed.extension, currentCredentials().password}
                                                 : previous;
}

// A password alone belongs to nobody.
void LoginProcedure::logIn(const Credentials& typed) {
    const Credentials credentials = typed.extension.empty() ? Credentials{} : typed;
    loginFlags.extSame = credentials.extension.empty();
    storeCurrentCredentials(credentials);
    if (std::exchange(m_offered, false))
        sendToTask(TASK_PTUNNEL, LOG_OFF, {});
    if (send(credentials))
        m_formTimer.start(AFTER_SENDING, TASK_PTUNNEL, LOGIN_TIME_OVER, LoginTime::sentForm);
}

void LoginProcedure::logInAsGuest(const Credentials& credentials) {
    if (credentials == Credentials{})
        return loginFlags.guestRejected ? restoreOwner() : closeGuestForm();
    if (credentials.extension.empty())
        return showToGuest();
    if (ownerIsLoggedIn() && !userDataCanWait())
        return refuseGuest();
    loginFlags.extSame = false;
    storeCurrentCredentials(credentials);
    m_guestFormTimer.cancel();
    if (!loginFlags.guestRejected)
        sendToTask(TASK_PTUNNEL, LOG_OFF, {});
    send(credentials);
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

void LoginProcedure::restoreOwner() {
    if (CLoginScreen1::guestLoginOption()) {
        CLoginScreen1::setGuestLoginOption(false);
        CLoginScreen1::stopGuestDurationTimer();
        sendToTask(TASK_PTUNNEL, LOG_OFF, {});
    }
    loginFlags.guestRejected = false;
    registration().clearPasswordError();
    closeGuestForm();
    storeCurrentCredentials(ownerCredentials());
    send(ownerCredentials());
    requestFocus(UIAPP_PHONE, CCallMgr::IsStationLocked() ? UIAPP_PHONE : UIAPP_OPTIONS);
}

bool LoginProcedure::send(const Credentials& credentials) {
    std::lock_guard lock(m_mutex);
    m_sent = sendToTask(TASK_PTUNNEL, LOG_IN, credentials);
    return m_sent;
}

// --- When nobody does anything ---

void LoginProcedure::beginWaiting() {
    std::lock_guard lock(m_mutex);
    loginFlags.entryMade = false;
    if (m_sent)
        remove();
    m_sent = false;
}

// A refused guest's phone goes back to its owner, and that of a USB drive's user waits for him.
void LoginProcedure::giveUpWaiting() {
    std::lock_guard lock(m_mutex);
    if (m_sent || loginFlags.guestRejected || loginFlags.usbLoginPrompt)
        return;
    const Credentials typed = m_form ? m_form->typed() : Credentials{};
    const bool isComplete = loginFlags.entryMade && !typed.extension.empty() && !typed.password.empty();
    const Credentials entry = isComplete ? typed : Credentials{};
    storeCurrentCredentials(entry);
    loginFlags.guestScreen = false;
    send(entry);
    remove();
}

void LoginProcedure::onFormTimeOver() {
    std::lock_guard lock(m_mutex);
    if (m_offered)
        remove();
}

void LoginProcedure::onSentFormTimeOver() {
    std::lock_guard lock(m_mutex);
    if (m_sent)
        remove();
}

void LoginProcedure::onGuestFormTimeOver() {
    std::lock_guard lock(m_mutex);
    if (loginFlags.guestRejected)
        restoreOwner();
    else if (m_form && m_form->kind() == Kind::guest)
        closeGuestForm();
}
