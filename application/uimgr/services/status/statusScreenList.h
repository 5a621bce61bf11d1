// The posted status screens in the order of their importance, each with its time.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

class StatusScreenList {
public:
    using Clock = std::chrono::steady_clock;

    void post(const StatusScreenPointer& screen, ScreenPriority priority, std::chrono::seconds displayTime,
              Clock::time_point now);
    void remove(const StatusScreenPointer& screen);
    void removeExpired(Clock::time_point now);

    StatusScreenPointer front() const;  // null: none
    ScreenPriority frontPriority() const;
    std::optional<Clock::time_point> nextExpiry() const;

private:
    struct Entry {
        StatusScreenPointer screen;
        ScreenPriority priority = ScreenPriority::notice;
        unsigned order = 0;  // of posting
        std::optional<Clock::time_point> expiry;
    };
    std::vector<Entry> m_entries;  // the one in front first
    unsigned m_posted = 0;
};
