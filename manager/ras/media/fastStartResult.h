// How the phone has taken the media channels that the call server chose.
#pragma once

enum class FastStartResult {
    accepted = 0,
    malformed = 1,  // cannot be read, or its key is refused
    unsupportedCodec = 2,
    closed = 4,  // the server has chosen that there is no speech
};
