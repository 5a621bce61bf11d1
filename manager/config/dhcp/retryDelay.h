// The pause before a phone asks a server again: four to six seconds, so that the phones of a site do not all ask at
// once.
#pragma once

#include <chrono>
#include <random>

inline std::chrono::milliseconds randomRetryDelay() {
    std::random_device chance;
    return std::chrono::milliseconds(std::uniform_int_distribution(4000, 6000)(chance));
}
