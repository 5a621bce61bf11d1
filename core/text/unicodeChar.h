// The phone's own text unit: 16 bits, as texts travel in messages, settings and screens.
#pragma once

using UNICODE_CHAR = char16_t;
