// How long to wait before asking a server again, so that the phones of a house do not all ask at once.
#pragma once

#include <chrono>
#include <random>

inline std::chrono::milliseconds randomRetryDelay() {
    std::random_device chance;
    return std::chrono::milliseconds(std::uniform_int_distribution(4000, 6000)(chance));
}
