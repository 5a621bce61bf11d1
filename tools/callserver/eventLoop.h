// The server's one thread. It calls functions when a descriptor is ready, or when their time has come.
#pragma once

#include <chrono>
#include <functional>
#include <memory>

using Clock = std::chrono::steady_clock;

// The function is called, again and again if need be, only while this is kept. The function itself may drop it.
using Subscription = std::shared_ptr<void>;

// whenReadable and whenWritable also call the function when the connection has failed or ended.
[[nodiscard]] Subscription whenReadable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription whenWritable(int descriptor, std::function<void()> routine);
[[nodiscard]] Subscription at(Clock::time_point time, std::function<void()> routine);  // calls it once

[[nodiscard]] inline Subscription after(Clock::duration time, std::function<void()> routine) {
    return at(Clock::now() + time, std::move(routine));
}

[[noreturn]] void runEventLoop();
