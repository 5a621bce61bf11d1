#include "application/calllog/callLogData.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

size_t redialCapacity() {
    return eModelType == MODELTYPE5341 || eModelType == MODELTYPE_NOTSET ? 5 : 4;
}

bool isSameMissedCaller(const CCallLogEntry& one, const CCallLogEntry& other) {
    return one.isMissed() && other.isMissed() && one.bridged == other.bridged && one.number == other.number &&
           one.name == other.name;
}

// A call is logged when it ends, but with the time at which it began. So the list may already contain calls that began
// later.
CallLogEntries::iterator insertionPoint(const CCallLogEntry& entry, CallLogEntries& entries,
                                        CCallLogData::Source source) {
    return std::ranges::find_if_not(entries, [&](const CCallLogEntry& other) {
        return entry.time && other.time && *other.time > *entry.time &&
               (source == CCallLogData::Source::server || other.time->date == entry.time->date);
    });
}

}  // namespace

CCallLogData& CCallLogData::instance() {
    static NeverDestroyed<CCallLogData> log;
    return *log;
}

CallLogEntries CCallLogData::calls() const {
    std::lock_guard lock(m_mutex);
    return m_calls;
}

CallLogEntries CCallLogData::redials() const {
    std::lock_guard lock(m_mutex);
    return m_redials;
}

size_t CCallLogData::redialCount() const {
    std::lock_guard lock(m_mutex);
    return m_redials.size();
}

int CCallLogData::unseenCount() const {
    std::lock_guard lock(m_mutex);
    return m_unseen;
}

void CCallLogData::resetUnseen() {
    std::lock_guard lock(m_mutex);
    m_isSaved &= std::exchange(m_unseen, 0) == 0;
}

void CCallLogData::addUnseen(int count) {
    const auto lock = lockForChange();
    m_unseen = std::min(m_unseen + count, CCallLogEntry::MAX_MISSED_TIMES);
}

void CCallLogData::clearUser() {
    removeKind(std::nullopt);
    resetUnseen();
    save();
}

std::unique_lock<Mutex> CCallLogData::lockForChange() {
    std::unique_lock lock(m_mutex);
    m_isSaved = false;
    return lock;
}

void CCallLogData::load() {
    LoggedCalls logged = readCallLogFile();
    std::lock_guard lock(m_mutex);
    for (CallLogEntries* entries : {&logged.calls, &logged.redials})
        for (CCallLogEntry& entry : *entries)
            entry.id = ++m_lastId;
    m_calls = std::move(logged.calls);
    m_redials = std::move(logged.redials);
    m_unseen = logged.unseen;
}

void CCallLogData::save() {
    std::lock_guard saving(m_saving);
    LoggedCalls logged;
    {
        std::lock_guard lock(m_mutex);
        if (std::exchange(m_isSaved, true))
            return;
        logged = {m_calls, m_redials, m_unseen};
    }
    writeCallLogFile(logged);
}

bool CCallLogData::isSaved() const {
    std::lock_guard lock(m_mutex);
    return m_isSaved;
}

uint32_t CCallLogData::add(CCallLogEntry entry, Source source) {
    const auto lock = lockForChange();
    if (entry.isMissed())
        m_unseen = std::min(m_unseen + 1, CCallLogEntry::MAX_MISSED_TIMES);
    return insert(std::move(entry), source);
}

// An entry that replaces another one takes over its id, so that a screen with this caller continues to show them.
uint32_t CCallLogData::insert(CCallLogEntry entry, Source source) {
    entry.id = ++m_lastId;
    const auto previous =
        std::ranges::find_if(m_calls, [&](const auto& other) { return isSameMissedCaller(entry, other); });
    if (previous != m_calls.end() && setting<eDATA_LOGMISSEDONCE>() == 1) {
        entry.id = previous->id;
        entry.missedTimes = std::min(entry.missedTimes + previous->missedTimes, CCallLogEntry::MAX_MISSED_TIMES);
        m_calls.erase(previous);
    }
    if (m_calls.size() == CAPACITY)
        m_calls.pop_back();
    return m_calls.insert(insertionPoint(entry, m_calls, source), std::move(entry))->id;
}

void CCallLogData::addToRedials(CCallLogEntry entry) {
    if (!entry.mayBeRedialled())
        return;
    const auto lock = lockForChange();
    entry.id = ++m_lastId;
    std::erase_if(m_redials, [&](const CCallLogEntry& other) { return other.number == entry.number; });
    m_redials.resize(std::min(m_redials.size(), redialCapacity() - 1));
    m_redials.insert(insertionPoint(entry, m_redials, Source::thisPhone), std::move(entry));
}

void CCallLogData::replaceAll(CallLogEntries entries) {
    const auto lock = lockForChange();
    m_calls.clear();
    m_redials.clear();
    for (CCallLogEntry& entry : entries | std::views::reverse)
        insert(std::move(entry), Source::server);
    if (setting<eDATA_APPSTAT>() != 0)
        refillRedials();
}

bool CCallLogData::remove(uint32_t id) {
    const auto lock = lockForChange();
    const auto entry = std::ranges::find(m_calls, id, &CCallLogEntry::id);
    if (entry == m_calls.end())
        return false;
    const CCallLogEntry removed = std::move(*entry);
    m_calls.erase(entry);
    if (removed.mayBeRedialled()) {
        std::erase_if(m_redials, [&](const CCallLogEntry& other) { return other.number == removed.number; });
        refillRedials();
    }
    return !removed.isPrivate;
}

bool CCallLogData::removeKind(std::optional<CallKind> kind) {
    const auto lock = lockForChange();
    if (!kind || kind == CallKind::outgoing)
        m_redials.clear();
    return removeIf([&](const CCallLogEntry& entry) { return !kind || entry.kind == kind; });
}

bool CCallLogData::removeMissedCallsOf(const std::u16string& dialled) {
    constexpr size_t MAX_PREFIX = 3;
    const auto lock = lockForChange();
    return removeIf([&](const CCallLogEntry& entry) {
        return entry.isMissed() && !entry.number.empty() && dialled.ends_with(entry.number) &&
               dialled.size() - entry.number.size() <= MAX_PREFIX;
    });
}

bool CCallLogData::removeIf(const std::function<bool(const CCallLogEntry&)>& matches) {
    const bool inBackup =
        std::ranges::any_of(m_calls, [&](const auto& entry) { return matches(entry) && !entry.isPrivate; });
    std::erase_if(m_calls, matches);
    return inBackup;
}

void CCallLogData::refillRedials() {
    for (const CCallLogEntry& entry : m_calls)
        if (m_redials.size() < redialCapacity() && entry.mayBeRedialled() &&
            std::ranges::count(m_redials, entry.number, &CCallLogEntry::number) == 0)
            m_redials.insert(
                std::ranges::find_if(m_redials, [&](const auto& other) { return other.time < entry.time; }), entry);
}
