// The moment at which a wait ends, on the monotonic clock: setting the time of day moves no deadline.
#pragma once

#include <chrono>
#include <ctime>
#include <optional>

class Deadline {
public:
    using Clock = std::chrono::steady_clock;

    static Deadline never() { return Deadline(std::nullopt); }
    static Deadline at(Clock::time_point end) { return Deadline(end); }
    static Deadline in(Clock::duration time) { return Deadline(Clock::now() + time); }
    static Deadline afterTicks(int ticks);  // WAIT_FOREVER: never

    bool isNever() const { return !m_end; }
    bool passed() const { return m_end && Clock::now() >= *m_end; }
    Clock::duration remaining() const;  // 0 when passed; only for a deadline that is not never
    timespec monotonicTime() const;     // likewise
    int pollMilliseconds() const;       // for poll(): rounded up, -1 for never

    friend Deadline earlier(const Deadline& a, const Deadline& b);

private:
    explicit Deadline(std::optional<Clock::time_point> end) : m_end(end) {}
    std::optional<Clock::time_point> m_end;
};
