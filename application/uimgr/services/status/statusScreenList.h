// The posted status screens, the most important first. Of equally important ones, the one that was posted first is in
// front.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

class StatusScreenList {
public:
    using Clock = std::chrono::steady_clock;

    // Adds a screen. One that is in the list already gets the new priority and time, but counts as posted when it was
    // added. With a `displayTime` of 0 a screen stays until it is removed.
    void post(const StatusScreenPointer& screen, ScreenPriority priority, std::chrono::seconds displayTime,
              Clock::time_point now);
    void remove(const StatusScreenPointer& screen);
    void removeExpired(Clock::time_point now);

    StatusScreenPointer front() const;     // null: the list is empty
    ScreenPriority frontPriority() const;  // that of an ordinary application, if the list is empty
    std::optional<Clock::time_point> nextExpiry() const;

private:
    struct Entry {
        StatusScreenPointer screen;
        ScreenPriority priority = ScreenPriority::notice;
        unsigned order = 0;                       // counts the screens as they were posted first
        std::optional<Clock::time_point> expiry;  // none: it stays until it is removed
    };
    std::vector<Entry> m_entries;
    unsigned m_posted = 0;
};
