// Whether the phone accepts the media channels that the call server has chosen.
#pragma once

enum class FastStartResult {
    accepted = 0,          // the audio starts
    malformed = 1,         // a channel is malformed or incomplete, or its key is refused
    unsupportedCodec = 2,  // the phone lacks the codec, or supports it only with another packet length
    closed = 4,            // no error: the server closes the audio channels
};
