// The port at which the phone receives speech.
#pragma once

#include <cstdint>

// An even one from NVLOWRTPPORT to NVHIGHRTPPORT; the same as before while that lies in the range. A range without any
// is replaced by the default.
uint16_t pickRtpPort();
