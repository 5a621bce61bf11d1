// Plays a far end behind a poor network, to try a phone with it: returns each packet late, or not at all.
#pragma once

#include <chrono>

#include "platform/network/socketAddress.h"

// `chanceOfLoss`: 0 to 1. Loss and delay are random, but the same in every run. Returns only when the socket fails.
void servePoorEcho(const SocketAddress& own, double chanceOfLoss, std::chrono::milliseconds longestDelay);
