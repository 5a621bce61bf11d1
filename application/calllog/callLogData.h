// The logged calls, the few numbers that the Redial key offers, and the count of unseen calls: those that were missed
// since the user last looked at the log.
//
// Any task may call, even while it holds another lock; but load(), save() and clearUser() wait for the flash.
#pragma once

#include <functional>
#include <mutex>

#include "application/calllog/callLogFile.h"
#include "platform/tasks/mutex.h"

class CCallLogData {
public:
    static constexpr size_t CAPACITY = 100;

    static CCallLogData& instance();

    CallLogEntries calls() const;
    CallLogEntries redials() const;
    size_t redialCount() const;
    int unseenCount() const;

    enum class Source {
        thisPhone,  // the call has just ended: it comes first, or behind calls that began later
        server,     // the call server or a backup knows of the call: it is sorted by date and time
    };
    // Returns the id of the entry. Each missed call also counts as unseen. If LOGMISSEDONCE is 1, a missed call
    // replaces the former missed call of the same caller.
    uint32_t add(CCallLogEntry entry, Source source);
    void addToRedials(CCallLogEntry entry);  // does nothing for a call that cannot be redialled
    // Also makes the redial list anew from these calls, or empties it if APPSTAT is 0. The count of unseen calls stays.
    void replaceAll(CallLogEntries entries);

    // These return true if a backup may contain a removed call. Outgoing calls also leave the redial list.
    bool remove(uint32_t id);
    bool removeKind(std::optional<CallKind> kind);            // none: removes the calls of all kinds
    bool removeMissedCallsOf(const std::u16string& dialled);  // the number may have a dial prefix of up to three digits

    void resetUnseen();         // the user has looked at the log: no call is unseen
    void addUnseen(int count);  // for a user who comes back: those that they had not seen when they left
    // Removes all calls, the redial list and the count of unseen calls, and returns when the flash no longer has them.
    void clearUser();

    void load();           // reads the log from the flash. Call it once, at the start.
    void save();           // writes the log to the flash, if it has changed
    bool isSaved() const;  // false: save() has something to write

private:
    std::unique_lock<Mutex> lockForChange();  // also notes that save() has something to write
    uint32_t insert(CCallLogEntry entry, Source source);
    bool removeIf(const std::function<bool(const CCallLogEntry&)>& goes);
    void refillRedials();

    Mutex m_saving;  // taken before m_mutex, and held while the flash is written
    mutable Mutex m_mutex;
    CallLogEntries m_calls;
    CallLogEntries m_redials;
    uint32_t m_lastId = 0;
    int m_unseen = 0;
    bool m_isSaved = true;
};
