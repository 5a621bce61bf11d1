// The server's one thread: it calls routines when their descriptors are ready and when their time has come.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

using Clock = std::chrono::steady_clock;

// The routine is called as long as this is kept. It may be dropped from within the routine.
using Subscription = std::shared_ptr<void>;

[[nodiscard]] Subscription whenReadable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription whenWritable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription at(Clock::time_point time, std::function<void()> routine);  // once

[[nodiscard]] inline Subscription after(Clock::duration time, std::function<void()> routine) {
    return at(Clock::now() + time, std::move(routine));
}

[[noreturn]] void runEventLoop();
