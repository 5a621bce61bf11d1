#include "manager/ras/login/registrationStatus.h"

#include <algorithm>
#include <mutex>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/process/reboot.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/login/loginProcedure.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/rasComm.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto DIALLING_TIMEOUT = 3s;

enum SoftKeyPosition { FIRST, SECOND, LAST = 3 };

enum class Remedy { wait, logInAgain, takeOver };
enum class TitleIcon { information = 1, warning, error };  // of the conference model

struct StatusRow {
    std::vector<int> reasons;
    TitleIcon icon;
    int problem;
    int advice = PROMPT_PLEASE_WAIT;
    int subTitle = NO_TEXT_ID;
    Remedy remedy = Remedy::wait;
    std::chrono::seconds problemTimeout{0};  // when to remove the line with the problem; 0 if never
};

const StatusRow& getRasStatusMap(RasFailure reason) {
    using enum TitleIcon;
    // clang-format off
    static const StatusRow ROWS[] = {
        {{0}, information, NO_TEXT_ID, NO_TEXT_ID},
        {{RAS_USER_LOGGED_IN, RAS_USER_ON_CALL, RAS_DUPLICATE_ALIAS}, warning, TEXT_EXTENSION_IN_USE, PROMPT_PRESS_CONTINUE_TO_TAKE_OVER_THIS_EXTENSION, TEXT_EXTENSION_IN_USE, Remedy::takeOver},
        {{RAS_SECURITY_DENIAL}, error, TEXT_AUTHENTICATION_ERROR, PROMPT_PRESS_LOG_IN_TO_CONTINUE, TEXT_AUTHENTICATION_ERROR, Remedy::logInAgain, 5s},
        {{RAS_TERMINAL_EXCLUDED}, error, TEXT_AUTHENTICATION_ERROR, PROMPT_PRESS_LOG_IN_TO_CONTINUE, NO_TEXT_ID, Remedy::logInAgain, 5s},
        {{RAS_PASSWORD_ERROR}, warning, TEXT_LOGIN_ERROR, PROMPT_PRESS_LOG_IN_TO_CONTINUE, NO_TEXT_ID, Remedy::logInAgain, 30s},
        {{RAS_INVALID_SET_TYPE, RAS_INVALID_TERMINAL_TYPE}, information, TEXT_WRONG_SET_TYPE},
        {{RAS_UNDEFINED_REASON, RAS_INTERNAL_FAILURE, 17}, information, TEXT_SYSTEM_ERROR},
        {{RAS_RESOURCE_UNAVAILABLE, RAS_GK_RESOURCE_UNAVAILABLE}, warning, TEXT_SYSTEM_BUSY},
        {{RAS_INVALID_REVISION}, warning, TEXT_INCOMPATIBLE_VERSIONS},
        {{RAS_INVALID_RAS_ADDRESS, RAS_INVALID_CALL_SIGNAL_ADDRESS}, warning, TEXT_PACKET_ERROR},
        {{RAS_ENDPOINT_LIMIT_REACHED, RAS_PRODUCT_LIMIT_REACHED}, information, TEXT_LIMIT_REACHED},
        {{RAS_NOT_VALID_PRODUCT_ID}, warning, TEXT_LICENSE_ERROR},
        {{RAS_INCOMPATIBLE_EMERGENCY_OPTION}, information, TEXT_EMERGENCY_OPTION},
        {{RAS_UNKNOWN_REASON}, warning, TEXT_GATEKEEPER_ERROR},
        {{RAS_DISCOVERY_REQUIRED}, warning, TEXT_REQUEST_ERROR},
        {{RAS_INVALID_ALIAS}, warning, TEXT_IP_ADDRESS_ERROR},
        {{RAS_CALL_NOT_PRESENT}, warning, TEXT_CALL_ERROR, PROMPT_LOGIN_WILL_CONTINUE_AT_END_OF_CALL},
    };
    // clang-format on
    static const StatusRow UNDEFINED{{}, error, TEXT_UNDEFINED_ERROR, NO_TEXT_ID};
    static const StatusRow UNEXPECTED{{}, information, NO_TEXT_ID, NO_TEXT_ID, TEXT_UNDEFINED_ERROR};

    if (reason > RAS_PASSWORD_ERROR) {
        logNotice("displayStatusScr: unexpected reason %d.", reason);
        return UNEXPECTED;
    }
    const auto row =
        std::ranges::find_if(ROWS, [&](const StatusRow& each) { return std::ranges::count(each.reasons, reason); });
    return row == std::end(ROWS) ? UNDEFINED : *row;
}

std::u16string text(int id) {
    return ScreenText(id).inCurrentLanguage();
}

int linesPerScreen() {
    return ordinaryLayout().listLineCount;
}

int firstOfCentredLines(int count) {
    return std::max(0, (linesPerScreen() - count) / 2);
}

void setCentredLines(CStatusAppScreen& screen, const std::vector<std::u16string>& lines, int first) {
    if (hasSmallDisplay()) {
        std::u16string joined;
        for (const std::u16string& line : lines)
            joined += joined.empty() ? line : u" " + line;
        return screen.setLongLine(joined);
    }
    for (const std::u16string& line : lines)
        screen.setLine(first++, line);
}

std::vector<std::u16string> sentencesOf(const StatusRow& row, RasFailure reason) {
    std::vector<std::u16string> sentences;
    for (const int id : {row.problem, row.advice})
        if (id != NO_TEXT_ID)
            sentences.push_back(text(id) + (reason == RAS_DISCOVERY_REQUIRED ? u"" : u"."));
    if (phoneUser() == PhoneUser::driveUser && row.remedy == Remedy::logInAgain)
        sentences.back() = text(PROMPT_PRESS_CANCEL_TO_EXIT_USB_LOGIN);
    return sentences;
}

// Called before a restart by the soft key "Reset". If no server has replied, clears the stored user, so that another
// one can log in.
void clearUnansweredLogin() {
    H323Control& failover = *H323Control::getInstance();
    if (CRASComm::getInstance()->state() != CURRENT_STATE_IDLE || failover.isRebooting())
        return;
    const auto next = prepareNextUser({UserChangeReason::refusal}).value_or(NextUser{});
    setPhoneUser(next.user);
    storeCurrentCredentials(next.credentials);
    erasePreviousCredentials();
    failover.prepareRestart();
}

}  // namespace

RegistrationStatus& RegistrationStatus::instance() {
    static NeverDestroyed<RegistrationStatus> status;
    return *status;
}

void RegistrationStatus::showFailure(RasFailure reason) {
    std::lock_guard lock(m_mutex);
    const StatusRow& row = getRasStatusMap(reason);
    const bool fromUsb = phoneUser() == PhoneUser::driveUser;
    createScreen();
    m_screen->setSubTitle(row.subTitle);
    if (eModelType == MODELTYPE_NOTSET)
        m_screen->setTitleIcon(static_cast<int>(row.icon));

    if (row.remedy == Remedy::takeOver) {
        m_screen->setLongLine(text(row.problem) + u": " + widened(currentCredentials().extension) + u"\n" +
                              text(row.advice) + u".");
        addSoftKey(SECOND, SK_CONTINUE, Action::takeOver);
    } else {
        const std::vector<std::u16string> sentences = sentencesOf(row, reason);
        setCentredLines(*m_screen, sentences, firstOfCentredLines(sentences.size()));
    }

    if (fromUsb)
        addSoftKey(LAST, SK_CANCEL, Action::cancelUsbLogin);
    else if (row.remedy != Remedy::wait)
        addSoftKey(FIRST, SK_LOGIN, Action::logIn);
    if (fromUsb && row.remedy != Remedy::logInAgain)
        m_screen->setPrompt(PROMPT_PRESS_CANCEL_TO_EXIT_USB_LOGIN);

    if (row.remedy == Remedy::logInAgain) {
        m_refusedCredentials = true;
        m_errorTimer.start(row.problemTimeout, TASK_PTUNNEL, LOGIN_SCREEN_TIMEOUT, LoginTime::problem);
    }
    if (row.remedy == Remedy::logInAgain || reason == RAS_DISCOVERY_REQUIRED)
        sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
    post();
}

void RegistrationStatus::showText(const ScreenText& reason, std::u16string_view value) {
    std::lock_guard lock(m_mutex);
    createScreen();
    setCentredLines(*m_screen, {reason.inCurrentLanguage(), std::u16string(value)}, firstOfCentredLines(1));
    post();
}

void RegistrationStatus::showProgress(std::u16string_view text, bool withReset) {
    std::lock_guard lock(m_mutex);
    createScreen();
    std::vector<std::u16string> lines{std::u16string(text)};
    if (hasAddressConflict())
        lines.push_back(::text(TEXT_ADDRESS_CONFLICT));
    else if (!isAttached())
        lines.push_back(nameOfAddressSource() + u": " + ::text(TEXT_WAITING));
    setCentredLines(*m_screen, lines, firstOfCentredLines(1));
    if (withReset)
        addSoftKey(FIRST, SK_RESET, Action::reset);
    post();
}

void RegistrationStatus::remove() {
    std::lock_guard lock(m_mutex);
    m_errorTimer.cancel();
    m_actions = {};
    if (m_screen)
        removeStatusAppScreenMsg(std::exchange(m_screen, nullptr));
}

void RegistrationStatus::createScreen() {
    m_errorTimer.cancel();
    m_refusedCredentials = false;
    m_actions = {};
    m_previous = std::exchange(m_screen, std::make_shared<CStatusAppScreen>());
    if (!m_previous)
        m_diallingDeadline = DIALLING_TIMEOUT;
    for (int line = 0; line < linesPerScreen(); ++line)
        m_screen->setLine(line, u"");
    m_screen->setKeyHandler([this](int keyClass, int id) { handleKey(keyClass, id); });
}

void RegistrationStatus::addSoftKey(int position, int label, Action action) {
    m_screen->setSKs(position, label);
    m_actions[position] = action;
}

void RegistrationStatus::post() {
    displayStatusAppScreenMsg(m_screen, ScreenPriority::registration);
    if (m_previous)
        removeStatusAppScreenMsg(std::exchange(m_previous, nullptr));
    removeBootStatusScreen();
}

void RegistrationStatus::handleKey(int keyClass, int id) {
    std::lock_guard lock(m_mutex);
    if (keyClass == KEY_CLASS_DIAL_PAD)
        return handleDialKey(id);
    if (keyClass != KEY_CLASS_SOFT || id < 0 || id >= std::ssize(m_actions))
        return;
    switch (m_actions[id]) {
        case Action::logIn:
            LoginProcedure::instance().showAfterRefusal();
            return remove();
        case Action::takeOver:
            sendToTask(TASK_PTUNNEL, TAKE_EXTENSION_OVER);
            return remove();
        case Action::cancelUsbLogin:
            changeUser({UserChangeReason::driveGone});
            return remove();
        case Action::reset:
            clearUnansweredLogin();
            return rebootInTask("Reset SK pressed; resetting...");
        case Action::none:
            return;
    }
}

// Restarts the phone on "#". If the server was lost while the user was dialling a number, the user may not have noticed
// the screen yet: "#" then only plays an error tone.
void RegistrationStatus::handleDialKey(int key) {
    if (key != KEY_Pound)
        m_diallingDeadline = DIALLING_TIMEOUT;
    else if (m_diallingDeadline.passed())
        rebootInTask("Key # pressed; resetting...");
    else
        sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
}

void RegistrationStatus::clearErrorTimeout() {
    std::lock_guard lock(m_mutex);
    if (!m_screen || !m_refusedCredentials)
        return;
    m_screen->setSubTitle(NO_TEXT_ID);
    m_screen->setLine(firstOfCentredLines(2), u"");
    post();
}
