#include "application/calllog/callLogApp.h"

#include "application/53xx/phone/phoneDelegates.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/topLine.h"
#include "core/messages/to/uiManager.h"
#include "core/process/reboot.h"
#include "core/text/widenedText.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/graphics/simulator/lamps.h"
#include "manager/ras/registration/rasCapabilities.h"
#include "platform/board/board.h"

namespace {

using Request = CallLogViews::Request;

constexpr int LED_CLIENT = 8;
constexpr size_t MAX_OFFLINE_CALLS = 10;

// Agents dial their passwords after these codes, so such calls are not logged.
bool isAgentsCode(const std::u16string& number) {
    const auto beginsWith = [&](const std::string& code) { return !code.empty() && number.starts_with(widened(code)); };
    return beginsWith(setting<eDATA_AGTLOGINFAC>()) || beginsWith(setting<eDATA_AGTLOGOUTFAC>());
}

bool belongsInLog(const CallLogEntryMsg& call) {
    const bool serverKeepsLog = RASCapabilities::instance().has(ServerFeature::REMOTE_APPLICATION);
    return !serverKeepsLog && !isAgentsCode(call.number) && (!call.bridged || setting<eDATA_LOGBRIDGED>() != 0);
}

bool IsContactPairedName(const CCallLogEntry& entry) {
    constexpr size_t MAX_PAIRED_LENGTH = 20;
    return entry.name.size() <= MAX_PAIRED_LENGTH && getContactName(entry.number) == entry.name;
}

}  // namespace

void CallLogApp::start() {
    LedMgrControl(LED_CLIENT, LAMP_HISTORY);
    m_log.load();
    showMissedCalls();
}

bool CallLogApp::handle(const TaskMessage& message) {
    if (handleUserMessage(message))
        return true;
    if (!handleCall(message))
        return false;
    if (m_hasFocus)
        m_views.display();
    return true;
}

// --- Logging ---

bool CallLogApp::handleCall(const TaskMessage& message) {
    if (const auto call = message.get(CALL_LOG_ENTRY)) {
        logCall(*call);
    } else if (const auto offline = message.get(OFFLINE_CALL_LOG_ENTRY)) {
        storeOfflineCall(*offline);
    } else if (message.is(EXPECT_OFFLINE_CALLS) || message.is(CALL_LOG_RESTORED)) {
        // Without a backup server there is nothing to restore.
        m_isBackupRestored = message.is(CALL_LOG_RESTORED) || !is_backup_url_http();
        addOfflineCallsIfDue();
    } else if (message.is(USER_LOGGED_OFF)) {
        if (!isRestarting)
            clearUser();
    } else if (message.is(BACK_UP_CALL_LOG) || message.is(CALL_LOG_BACKUP_DUE)) {
        m_backup.requestPending();
    } else if (message.is(START_CALL_LOG_BACKUP_TIMER)) {
        m_backup.startTimer();
    } else if (message.is(CALL_LOG_CHANGED)) {
        showMissedCalls();
    } else {
        return message.is(CALL_LOG_DATE) || message.is(AGENT_STATE_CHANGED) || message.is(LANGUAGE_CHANGED);
    }
    return true;
}

void CallLogApp::logCall(const CallLogEntryMsg& call) {
    if (!belongsInLog(call))
        return;
    const CCallLogEntry entry = CCallLogEntry::of(call);
    m_log.addToRedials(entry);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    if (!isCallLogOn())
        return;
    m_log.add(entry, CCallLogData::Source::thisPhone);
    const bool returnsMissedCall = call.flags.autoDelete && call.flags.talkPath && setting<eDATA_CLDELCALLBK>() == 1;
    const bool removedOthers = returnsMissedCall && m_log.removeMissedCallsOf(entry.number);
    if (removedOthers || !entry.isPrivate)
        m_backup.markChanged();
    showMissedCalls();
}

void CallLogApp::storeOfflineCall(const CallLogEntryMsg& call) {
    if (belongsInLog(call) && m_offlineCalls.size() < MAX_OFFLINE_CALLS)
        m_offlineCalls.push_back(call);
    m_hasAllOfflineCalls = call.lastLogEntry;
    addOfflineCallsIfDue();
}

void CallLogApp::addOfflineCallsIfDue() {
    if (!m_isBackupRestored || !m_hasAllOfflineCalls)
        return;
    m_isBackupRestored = m_hasAllOfflineCalls = false;
    const std::vector<CallLogEntryMsg> calls = std::exchange(m_offlineCalls, {});
    if (calls.empty() || !isCallLogOn())
        return;
    for (const CallLogEntryMsg& call : calls)
        m_log.add(CCallLogEntry::of(call), CCallLogData::Source::server);
    m_backup.requestNow();
    showMissedCalls();
}

void CallLogApp::clearUser() {
    userIsLeaving();
    m_log.clearUser();
    m_offlineCalls.clear();
    m_hasAllOfflineCalls = false;
    m_views.showList();
    showMissedCalls();
}

void CallLogApp::showMissedCalls() const {
    const int count = m_log.unseenCount();
    LedMgrPattern(LED_CLIENT, LAMP_HISTORY, count > 0);
    sendToTask(TASK_TOPLINE, TOP_LINE_MISSED_CALLS, count);
}

// Delays saving by a minute, to reduce flash wear. A power cut may lose the calls of that minute.
Deadline CallLogApp::saveWhenDue() {
    if (m_saveDeadline.passed())
        m_log.save();
    if (m_log.isSaved())
        m_saveDeadline = Deadline::never();
    else if (m_saveDeadline.isNever())
        m_saveDeadline = 1min;
    return m_saveDeadline;
}

// --- The user ---

bool CallLogApp::handleUserMessage(const TaskMessage& message) {
    if (const auto pressed = message.get(KEY_PRESSED))
        handleKey(pressed->keyCode);
    else if (const auto stroke = message.get(KEY_STROKE))
        handleKey(stroke->keyCode);
    else if (const auto focus = message.get(FOCUS_SET))
        onFocusChanged(*focus);
    else if (message.is(REDIAL))
        redial();
    else
        return message.is(KEY_RELEASED);
    return true;
}

void CallLogApp::onFocusChanged(const FocusSetMsg& focus) {
    m_hasFocus = focus.gained;
    if (m_hasFocus) {
        if (!m_keepsView)
            m_views.showList();
        m_views.display();
        return;
    }
    if (m_views.view() != LogView::redial) {
        m_log.resetUnseen();
        showMissedCalls();
    }
    m_keepsView = focus.pending;
    if (!m_keepsView && m_views.view() == LogView::redial)
        m_views.showList();
    acknowledgeFocus(focus);
}

void CallLogApp::handleKey(int key) {
    if (key == KEY_CallLog)
        return open();
    const Request request = m_hasFocus ? m_views.handleKey(key) : Request{Request::refused};
    tAlert_send(execute(request) ? ALERT_CLICK : ALERT_ERROR_TONE);
    if (request.type != Request::nothing && request.type != Request::refused)
        m_views.display();
}

void CallLogApp::open() {
    tAlert_send(ALERT_CLICK);
    m_views.showList();  // starts with the missed calls that the top line has announced
    if (m_hasFocus)
        m_views.display();
    m_keepsView = true;
}

void CallLogApp::redial() {
    constexpr int NO_APPLICATIONS = 0, ONLY_REDIAL = 2;
    const int applications = setting<eDATA_APPSTAT>();
    if (applications != NO_APPLICATIONS && applications != ONLY_REDIAL && setting<eDATA_PHNREDIAL>() != 1) {
        m_views.showRedials();
        m_keepsView = true;
        requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
        return;
    }
    const CallLogEntries redials = m_log.redials();
    if (applications == NO_APPLICATIONS || redials.empty() || !makeCall(redials.front(), true))
        tAlert_send(ALERT_ERROR_TONE);
}

bool CallLogApp::execute(const Request& request) {
    switch (request.type) {
        case Request::call:
            return makeCall(request.entry, m_views.view() == LogView::redial);
        case Request::addContact:
            return sendToTask(TASK_ADDRBK, ADD_CONTACT, {request.entry.name, request.entry.number});
        case Request::remove:
        case Request::clearTab:
            if (request.type == Request::remove ? m_log.remove(request.entry.id) : m_log.removeKind(m_views.tabKind()))
                m_backup.markChanged();
            return sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
        case Request::leave:
            return requestFocus(UIAPP_CALLLOG, UIAPP_PHONE);
        default:
            return request.type != Request::refused;
    }
}

// If the user has opened the call log with the History key, it keeps the focus, unless the phone application requests
// the focus for the call.
bool CallLogApp::makeCall(const CCallLogEntry& entry, bool fromRedials) {
    if (entry.number.empty())
        return false;
    sendToTask(TASK_PHONE, AUTO_DIAL,
               {.origin = fromRedials ? AutoDialMsg::Origin::redial : AutoDialMsg::Origin::list,
                .digits = entry.number,
                .name = IsContactPairedName(entry) ? entry.name : u"",
                .skipsPhoneDialPlan = entry.kind == CallKind::outgoing,
                .autoDelete = entry.isMissed() && setting<eDATA_CLDELCALLBK>() == 1});
    if (m_hasFocus && !m_keepsView)
        requestFocus(UIAPP_CALLLOG, UIAPP_PHONE);
    return true;
}
