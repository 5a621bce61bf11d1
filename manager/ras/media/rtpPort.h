// The UDP port at which the phone receives speech.
#pragma once

#include <cstdint>

// An even port from NVLOWRTPPORT to NVHIGHRTPPORT. It stays the same until the settings exclude it. If they allow no
// port at all, they are set to their defaults.
uint16_t pickRtpPort();
