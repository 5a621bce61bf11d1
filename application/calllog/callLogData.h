// The last hundred calls, the few that Redial offers, and how many were missed since the user last looked.
//
// Any task may call, under any lock: its own comes last. Readers get copies.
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

    // One that has just ended stands above all of other days, whatever the clock has said; one that the server reports
    // goes by its date, too. With LOGMISSEDONCE a missed call takes the place of its caller's last one. Answers its id.
    enum class Source { thisPhone, server };
    uint32_t add(CCallLogEntry entry, Source source);
    void addToRedials(CCallLogEntry entry);  // if it may be redialled
    void replaceAll(CallLogEntries entries);

    // Each is true when something has gone that a backup holds.
    bool remove(uint32_t id);
    bool removeKind(std::optional<CallKind> kind);         // none: all
    bool removeMissedFrom(const std::u16string& dialled);  // which may begin with up to three digits of a prefix

    void resetUnseen();
    void addUnseen(int count);
    void forgetUser();  // nothing of his is left, nor on the flash

    void load();
    void save();  // waits for the flash, if it does not have it all
    bool isSaved() const;

private:
    std::unique_lock<Mutex> lockForChange();
    uint32_t insert(CCallLogEntry entry, Source source);
    bool removeIf(const std::function<bool(const CCallLogEntry&)>& goes);
    void refillRedials();

    Mutex m_saving;  // taken before the other one, and held while the flash is written
    mutable Mutex m_mutex;
    CallLogEntries m_calls;
    CallLogEntries m_redials;
    uint32_t m_lastId = 0;
    int m_unseen = 0;
    bool m_isSaved = true;
};
