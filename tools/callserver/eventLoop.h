// The server's one thread. It calls functions when a descriptor is ready, or when their time has come.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

using Clock = std::chrono::steady_clock;

// The function is called only while its subscription is kept. The function itself may drop it.
using Subscription = std::shared_ptr<void>;

// These call the function each time the descriptor is ready, or its connection has failed or ended.
[[nodiscard]] Subscription whenReadable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription whenWritable(int descriptor, std::function<void()> routine);

[[nodiscard]] Subscription at(Clock::time_point time, std::function<void()> routine);  // calls the function once
[[nodiscard]] inline Subscription after(Clock::duration time, std::function<void()> routine) {
    return at(Clock::now() + time, std::move(routine));
}

[[noreturn]] void runEventLoop();
