// The result of a request to the audio manager: success or an error, with a code that has a description.
//
// `kind` and `module` identify the class that has registered the descriptions; `code` is the index of the description.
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
// An error without a description. Other errors have other values.
constexpr AudioResult AUDIO_FAILURE = makeErrorCode(1, 0, 0);

// Registers the descriptions of a class's results, from code 0 on. They must live as long as the process. Returns false
// if the class has already registered some.
bool genmgrRegisterModule(uint32_t kind, uint32_t module, std::span<const char* const> texts);
const char* genmgrDescribeResult(AudioResult result);  // empty if there is no description
