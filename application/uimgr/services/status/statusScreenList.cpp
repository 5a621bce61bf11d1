#include "application/uimgr/services/status/statusScreenList.h"

#include <algorithm>
#include <tuple>

void StatusScreenList::post(const StatusScreenPointer& screen, ScreenPriority priority,
                            std::chrono::seconds displayTime, Clock::time_point now) {
    auto entry = std::ranges::find(m_entries, screen, &Entry::screen);
    if (entry == m_entries.end())
        entry = m_entries.insert(entry, {screen, priority, ++m_posted, {}});
    entry->priority = priority;
    entry->expiry = displayTime.count() > 0 ? std::optional(now + displayTime) : std::nullopt;
    std::ranges::sort(m_entries, {}, [](const Entry& each) { return std::tuple(each.priority, each.order); });
}

void StatusScreenList::remove(const StatusScreenPointer& screen) {
    std::erase_if(m_entries, [&](const Entry& entry) { return entry.screen == screen; });
}

void StatusScreenList::removeExpired(Clock::time_point now) {
    std::erase_if(m_entries, [&](const Entry& entry) { return entry.expiry && *entry.expiry <= now; });
}

StatusScreenPointer StatusScreenList::front() const {
    return m_entries.empty() ? nullptr : m_entries.front().screen;
}

ScreenPriority StatusScreenList::frontPriority() const {
    return m_entries.empty() ? ScreenPriority::application : m_entries.front().priority;
}

std::optional<StatusScreenList::Clock::time_point> StatusScreenList::nextExpiry() const {
    std::optional<Clock::time_point> next;
    for (const Entry& entry : m_entries)
        if (entry.expiry && (!next || *entry.expiry < *next))
            next = entry.expiry;
    return next;
}
