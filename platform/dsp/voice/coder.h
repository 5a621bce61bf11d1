// The coders of the voice, each at its own sample rate and for both directions. They work on 10 ms at a time.
#pragma once

#include <memory>

#include "platform/octets/octetReader.h"

class Coder {
public:
    virtual ~Coder() = default;

    virtual void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) = 0;
    virtual void decode(OctetView coded, std::span<int16_t> samples) = 0;
    virtual void conceal(std::span<int16_t> samples) = 0;  // in place of a frame that has not come
};

std::unique_ptr<Coder> makeMuLawCoder();
std::unique_ptr<Coder> makeALawCoder();
std::unique_ptr<Coder> makeG722Coder();
std::unique_ptr<Coder> makeG726Coder();
std::unique_ptr<Coder> makeG729Coder();
inline constexpr size_t G729_SILENCE_OCTETS = 2;  // a frame that describes the far end's noise
