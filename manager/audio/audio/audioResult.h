// The result of a request to the audio manager: success or error, and a number that says more.
//
// `kind` and `module` name the class whose texts explain the result; `code` is the index of the text.
#pragma once

#include <cstdint>
#include <span>

using AudioResult = uint32_t;

constexpr AudioResult AUDIO_ERROR_BIT = 0x40000000;

constexpr AudioResult makeResultCode(uint32_t kind, uint32_t module, uint32_t code) {
    return (kind & 0x3F) << 24 | (module & 0xFF) << 16 | (code & 0xFFFF);
}
constexpr AudioResult makeErrorCode(uint32_t kind, uint32_t module, uint32_t code) {
    return AUDIO_ERROR_BIT | makeResultCode(kind, module, code);
}
constexpr bool audioResultIsError(AudioResult result) {
    return result & AUDIO_ERROR_BIT;
}

constexpr AudioResult AUDIO_SUCCESS = makeResultCode(1, 0, 0);  // this value is not 0
constexpr AudioResult AUDIO_FAILURE = makeErrorCode(1, 0, 0);   // an error without a text; others have other values

// Takes the texts of a class for its results, from code 0 on. They must live as long as the process. False when the
// class has texts already.
bool genmgrRegisterModule(uint32_t kind, uint32_t module, std::span<const char* const> texts);
const char* genmgrDescribeResult(AudioResult result);  // empty when there is no text
