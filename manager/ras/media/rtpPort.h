// The UDP port on which the phone receives audio.
#pragma once

#include <cstdint>

// Returns an even port from NVLOWRTPPORT to NVHIGHRTPPORT. It stays the same as long as it is in that range. If the
// range contains no usable port, resets these settings to their defaults.
uint16_t pickRtpPort();
