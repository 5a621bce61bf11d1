// The call log application, which the History key opens. Logs the calls that the call manager reports, controls the
// lamp for missed calls, and dials or deletes the selected calls. Runs in the task "tCallLog".
#pragma once

#include "application/calllog/backupRequests.h"
#include "application/calllog/callLogData.h"
#include "application/calllog/callLogViews.h"
#include "core/messages/to/application.h"

class CallLogApp {
public:
    void start();                             // call first: loads the log, and shows the number of missed calls
    bool handle(const TaskMessage& message);  // returns false if the message is unknown
    // Saves the log a minute after the first unsaved change. Returns when to call it next; also call it after each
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
    bool execute(const CallLogViews::Request& request);           // returns false if the request cannot be executed
    bool makeCall(const CCallLogEntry& entry, bool fromRedials);  // returns false if the entry has no number

    CCallLogData& m_log = CCallLogData::instance();
    CallLogViews m_views;
    BackupRequests m_backup;
    Deadline m_saveDeadline = Deadline::never();

    bool m_hasFocus = false;
    // When the call log next gets the focus, it shows the same view again. It also keeps the focus when it makes a
    // call.
    bool m_keepsView = false;

    // The calls that arrived while the user was logged off. The call server reports them after a login. They are added
    // only after the user's backup has been restored, because that replaces the whole log.
    std::vector<CallLogEntryMsg> m_offlineCalls;
    bool m_hasAllOfflineCalls = false;
    bool m_isBackupRestored = false;
};
