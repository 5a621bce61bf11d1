/*
 * Waits in poll() for descriptors and timers and calls their routines, one after another. A
 * subscription is the only lasting owner of its event; `events` holds weak pointers, so releasing
 * the subscription is enough to cancel it. Expired entries are removed only in waitForAny(), which
 * keeps indices stable while routines run.
 */
#include "tools/callserver/eventLoop.h"

#include <poll.h>

#include <algorithm>
#include <optional>
#include <vector>

namespace {

struct Event {
    std::function<void()> routine;
    int descriptor = -1;
    short readiness = 0;
    std::optional<Clock::time_point> time;
};

std::vector<std::weak_ptr<Event>> events;

Subscription subscribe(Event event) {
    auto kept = std::make_shared<Event>(std::move(event));
    events.push_back(kept);
    return kept;
}

// Returns the result of poll(), in the order of `events`.
std::vector<pollfd> waitForAny() {
    std::erase_if(events, [](const auto& event) { return event.expired(); });
    std::vector<pollfd> watched;
    // Without an earlier timer, poll() wakes up after an hour and simply starts again.
    Clock::time_point wakeUp = Clock::now() + std::chrono::hours(1);
    for (const auto& subscribed : events) {
        const auto event = subscribed.lock();
        // poll() ignores the descriptor -1 of a timer.
        watched.push_back({event->descriptor, event->readiness, 0});
        wakeUp = std::min(wakeUp, event->time.value_or(wakeUp));
    }
    // Rounded up: with 0.4 ms left, a wait of 0 would make the loop spin until the time is
    // reached.
    const auto wait = std::chrono::ceil<std::chrono::milliseconds>(wakeUp - Clock::now());
    // A timer that is overdue gives a negative wait, which poll() would take as endless.
    poll(watched.data(), watched.size(), std::max<int>(wait.count(), 0));
    return watched;
}

}  // namespace

Subscription whenReadable(int descriptor, std::function<void()> routine) {
    return subscribe({std::move(routine), descriptor, POLLIN});
}

Subscription whenWritable(int descriptor, std::function<void()> routine) {
    return subscribe({std::move(routine), descriptor, POLLOUT});
}

Subscription at(Clock::time_point time, std::function<void()> routine) {
    return subscribe({.routine = std::move(routine), .time = time});
}

void runEventLoop() {
    for (;;) {
        const std::vector<pollfd> watched = waitForAny();
        for (size_t i = 0; i < watched.size(); i++) {
            // Routines may append events, but `watched` still matches the first ones. The lock
            // keeps an event alive while its routine cancels it.
            const auto event = events[i].lock();
            if (!event || !(watched[i].revents || (event->time && *event->time <= Clock::now())))
                continue;
            // Cleared before the call, so that a timer fires once even if its subscription is
            // kept.
            event->time.reset();
            event->routine();
        }
    }
}
