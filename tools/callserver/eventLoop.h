// The event loop of the server's only thread: calls functions when a descriptor is ready or a timer has expired.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

using Clock = std::chrono::steady_clock;

// Releasing the subscription cancels it; the callback may do so itself.
using Subscription = std::shared_ptr<void>;

// Call `routine` each time the descriptor is ready, or its connection has failed or been closed.
[[nodiscard]] Subscription whenReadable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription whenWritable(int descriptor, std::function<void()> routine);

[[nodiscard]] Subscription at(Clock::time_point time, std::function<void()> routine);  // one-shot
[[nodiscard]] inline Subscription after(Clock::duration time, std::function<void()> routine) {
    return at(Clock::now() + time, std::move(routine));
}

[[noreturn]] void runEventLoop();
