// The call log as an application: it logs the calls that the call manager reports, lights the lamp for the missed ones,
// and does what the user asks of an entry. Only for "tCallLog".
#pragma once

#include "application/calllog/backupRequests.h"
#include "application/calllog/callLogData.h"
#include "application/calllog/callLogViews.h"
#include "core/messages/to/application.h"

class CallLogApp {
public:
    void start();
    bool take(const TaskMessage& message);
    Deadline saveWhenDue();  // answers when it will be

private:
    bool takeCall(const TaskMessage& message);
    bool takeFromTheUser(const TaskMessage& message);

    void logCall(const CallLogEntryMsg& call);
    void keepOfflineCall(const CallLogEntryMsg& call);
    void addOfflineCallsIfDue();
    void forgetUser();
    void showMissedCalls() const;

    void takeFocus(const FocusSetMsg& focus);
    void takeKey(int key);
    void open();
    void redial();
    bool carryOut(const CallLogViews::Request& request);
    bool makeCall(const CCallLogEntry& entry, bool fromRedials);

    CCallLogData& m_log = CCallLogData::instance();
    CallLogViews m_views;
    BackupRequests m_backup;
    Deadline m_nextSaving = Deadline::never();

    bool m_shown = false;
    bool m_keepsView = false;  // for the next time it gets the screen

    // What the server has kept for the user waits until his backup has been restored, which would replace it.
    std::vector<CallLogEntryMsg> m_offlineCalls;
    bool m_offlineCallsComplete = false;
    bool m_restored = false;
};
