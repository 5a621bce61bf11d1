// The encoders and decoders of the codecs. Each call handles one frame of 10 ms: G.722 at 16 kHz, the others at 8 kHz.
#pragma once

#include <memory>

#include "platform/octets/octetReader.h"

class Coder {
public:
    virtual ~Coder() = default;

    virtual void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) = 0;
    virtual void decode(OctetView coded, std::span<int16_t> samples) = 0;
    virtual void conceal(std::span<int16_t> samples) = 0;  // replaces a lost frame
};

std::unique_ptr<Coder> makeMuLawCoder();
std::unique_ptr<Coder> makeALawCoder();
std::unique_ptr<Coder> makeG722Coder();
std::unique_ptr<Coder> makeG726Coder();  // 32 kbit/s
std::unique_ptr<Coder> makeG729Coder();

// The length of a SID frame of G.729 Annex B, which describes the background noise during silence.
inline constexpr size_t G729_SID_OCTETS = 2;
