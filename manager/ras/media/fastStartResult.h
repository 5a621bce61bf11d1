// What the phone makes of the media channels that the call server has chosen.
#pragma once

enum class FastStartResult {
    accepted = 0,          // the speech begins
    malformed = 1,         // a channel cannot be read or lacks something, or its key is refused
    unsupportedCodec = 2,  // the phone lacks the codec, or has it only with packets of another length
    closed = 4,            // no fault: the server wants no speech now
};
