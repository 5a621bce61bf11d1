// The logged calls, the redial list, and the number of unseen calls: those that were missed since the user last viewed
// the log.
//
// Thread-safe, even if the caller holds another lock. But load(), save() and clearUser() block on the flash.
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
        thisPhone,  // the call has just ended: it is inserted first, or after calls that began later
        server,     // reported by the call server or a backup: it is sorted by date and time
    };
    // Returns the id of the entry. Each missed call also increments the number of unseen calls. If LOGMISSEDONCE is 1,
    // a missed call replaces the previous missed call from the same caller.
    uint32_t add(CCallLogEntry entry, Source source);
    void addToRedials(CCallLogEntry entry);  // ignores calls that cannot be redialled
    // Also rebuilds the redial list from these calls, or clears it if APPSTAT is 0. The number of unseen calls is kept.
    void replaceAll(CallLogEntries entries);

    // These return true if a backup may contain a removed call. Outgoing calls are also removed from the redial list.
    bool remove(uint32_t id);
    bool removeKind(std::optional<CallKind> kind);            // std::nullopt removes all calls
    bool removeMissedCallsOf(const std::u16string& dialled);  // the number may have a dial prefix of up to three digits

    void resetUnseen();  // call when the user has viewed the log
    // For a user who logs in again: the calls that were still unseen when they logged off.
    void addUnseen(int count);
    // Removes all calls, the redial list and the number of unseen calls. Returns when they have been removed from the
    // flash.
    void clearUser();

    void load();           // loads the log from the flash; call once, at startup
    void save();           // writes the log to the flash if it has changed
    bool isSaved() const;  // returns false if save() has something to write

private:
    std::unique_lock<Mutex> lockForChange();  // also marks the log as changed, for save()
    uint32_t insert(CCallLogEntry entry, Source source);
    bool removeIf(const std::function<bool(const CCallLogEntry&)>& matches);
    void refillRedials();

    Mutex m_saving;  // taken before m_mutex, and held while writing to the flash
    mutable Mutex m_mutex;
    CallLogEntries m_calls;
    CallLogEntries m_redials;
    uint32_t m_lastId = 0;
    int m_unseen = 0;
    bool m_isSaved = true;
};
