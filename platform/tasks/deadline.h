// The time at which a wait ends. It uses the monotonic clock, so it does not change when the time of day is set.
#pragma once

#include <chrono>
#include <ctime>
#include <optional>

using namespace std::chrono_literals;

class Deadline {
public:
    using Clock = std::chrono::steady_clock;

    // Implicit, so that functions with a deadline also accept a duration from now: semTake(ready, 250ms).
    template <typename Count, typename Unit>
    Deadline(std::chrono::duration<Count, Unit> time)
        : m_end(Clock::now() + std::chrono::ceil<Clock::duration>(time)) {}

    static constexpr Deadline never() { return Deadline(std::nullopt); }
    static constexpr Deadline at(Clock::time_point end) { return Deadline(end); }
    static Deadline in(Clock::duration time) { return time; }

    bool isNever() const { return !m_end; }
    bool passed() const { return m_end && Clock::now() >= *m_end; }
    int pollMilliseconds() const;  // for poll(): rounded up, and -1 for never

    // Call these only if isNever() is false.
    Clock::duration remaining() const;  // 0 if it has passed
    Clock::time_point time() const { return *m_end; }
    timespec monotonicTime() const;

    friend Deadline earlier(const Deadline& a, const Deadline& b);

private:
    constexpr explicit Deadline(std::optional<Clock::time_point> end) : m_end(end) {}
    std::optional<Clock::time_point> m_end;
};

inline constexpr Deadline WAIT_FOREVER = Deadline::never();
inline constexpr Deadline NO_WAIT = Deadline::at({});
