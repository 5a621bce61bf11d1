// Simulates a far end on a lossy network: returns each packet with a delay, or drops it.
#pragma once

#include <chrono>

#include "platform/network/socketAddress.h"

// `lossRate` is from 0 to 1. Loss and delay are random, but the same in every run. Returns only if the socket fails.
void serveLossyEcho(const SocketAddress& own, double lossRate, std::chrono::milliseconds maxDelay);
