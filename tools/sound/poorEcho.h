// A far end behind a poor network, for a real phone: it sends every packet back, late or never.
#pragma once

#include <chrono>

#include "platform/network/socketAddress.h"

// With the same chances in every run. Returns only when the socket fails.
void servePoorEcho(const SocketAddress& own, double chanceOfLoss, std::chrono::milliseconds longestDelay);
