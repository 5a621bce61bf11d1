// A codec: encodes frames of the DSP for RTP, and decodes them.
#pragma once

#include <string_view>

#include "platform/dsp/frame.h"
#include "platform/dsp/voice/coder.h"
#include "platform/dsp/voice/resampler.h"

struct CodecKind {
    std::string_view name;  // as in RtpParameters::codecName
    std::unique_ptr<Coder> (*make)();
    bool isWideband;
    size_t frameOctets;  // the length of a coded frame
    // The length of a SID frame, by which the far end may describe the background noise during silence; 0 if the codec
    // has none. The phone never sends them.
    size_t sidOctets;

    static const CodecKind* named(std::string_view name);  // nullptr if unknown
};
inline constexpr size_t MAX_CODED_FRAME_LENGTH = 80;

class Codec {
public:
    explicit Codec(const CodecKind& kind) : m_kind(kind), m_coder(kind.make()) {}

    OctetView encode(const Frame& frame);  // the result is valid until the next call
    // `coded` is one frame of frameOctets or sidOctets, or empty to conceal a lost frame.
    Frame decode(OctetView coded);

private:
    static constexpr int NARROW_RATE = 8000;
    using NarrowFrame = std::array<int16_t, FRAME_SAMPLES * NARROW_RATE / DSP_RATE>;

    const CodecKind& m_kind;
    std::unique_ptr<Coder> m_coder;
    Resampler m_down{DSP_RATE, NARROW_RATE};
    Resampler m_up{NARROW_RATE, DSP_RATE};
    std::array<uint8_t, MAX_CODED_FRAME_LENGTH> m_coded{};
};
