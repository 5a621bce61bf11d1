// The call log application, behind the History key. It logs the calls that the call manager reports, lights the lamp of
// missed calls, and calls or deletes what the user has chosen. Only for the task "tCallLog".
#pragma once

#include "application/calllog/backupRequests.h"
#include "application/calllog/callLogData.h"
#include "application/calllog/callLogViews.h"
#include "core/messages/to/application.h"

class CallLogApp {
public:
    void start();                             // loads the log, and shows the number of missed calls. Call it first.
    bool handle(const TaskMessage& message);  // false: the message is unknown
    // Saves what has changed, a minute after the first change. Returns when to call it next; also call it after each
    // message.
    Deadline saveWhenDue();

private:
    bool handleCall(const TaskMessage& message);
    bool handleUserMessage(const TaskMessage& message);

    void logCall(const CallLogEntryMsg& call);
    void storeOfflineCall(const CallLogEntryMsg& call);
    void addOfflineCallsIfDue();
    void clearUser();
    void showMissedCalls() const;

    void onFocusChanged(const FocusSetMsg& focus);
    void handleKey(int key);
    void open();
    void redial();
    bool execute(const CallLogViews::Request& request);           // false: the request cannot be carried out
    bool makeCall(const CCallLogEntry& entry, bool fromRedials);  // false: the entry has no number

    CCallLogData& m_log = CCallLogData::instance();
    CallLogViews m_views;
    BackupRequests m_backup;
    Deadline m_nextSaving = Deadline::never();

    bool m_shown = false;
    // True: the call log keeps its view when it next gets the screen, and keeps the screen when it calls somebody.
    bool m_comesBackToView = false;

    // The calls from the time when the user was logged off, as the call server reports them after a login. They wait
    // here until the user's backup has been restored, because that replaces the whole log.
    std::vector<CallLogEntryMsg> m_offlineCalls;
    bool m_hasAllOfflineCalls = false;
    bool m_isBackupRestored = false;
};
