// The posted status screens by priority. Among those of the same priority, the first one posted comes first.
#pragma once

#include <chrono>
#include <optional>
#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/screenPriority.h"

class StatusScreenList {
public:
    using Clock = std::chrono::steady_clock;

    // Adds a screen. If it is already in the list, only updates its priority and display time, and keeps its order.
    // With a `displayTime` of 0 a screen stays until it is removed.
    void post(const StatusScreenPointer& screen, ScreenPriority priority, std::chrono::seconds displayTime,
              Clock::time_point now);
    void remove(const StatusScreenPointer& screen);
    void removeExpired(Clock::time_point now);

    StatusScreenPointer front() const;     // returns nullptr if the list is empty
    ScreenPriority frontPriority() const;  // returns ScreenPriority::application if the list is empty
    std::optional<Clock::time_point> nextExpiry() const;

private:
    struct Entry {
        StatusScreenPointer screen;
        ScreenPriority priority = ScreenPriority::notice;
        unsigned order = 0;                       // in which the screens were first posted
        std::optional<Clock::time_point> expiry;  // std::nullopt if it stays until it is removed
    };
    std::vector<Entry> m_entries;
    unsigned m_posted = 0;
};
