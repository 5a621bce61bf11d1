// What became of the channels that the call server chose.
#pragma once

enum class FastStartResult {
    accepted = 0,
    malformed = 1,
    unsupportedCodec = 2,
    closed = 4,  // they were null channels
};
