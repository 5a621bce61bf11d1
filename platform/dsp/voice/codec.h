// A codec as RTP names it: between frames of the DSP and their coded form.
#pragma once

#include <string_view>

#include "platform/dsp/frame.h"
#include "platform/dsp/voice/coder.h"
#include "platform/dsp/voice/resampler.h"

struct CodecKind {
    std::string_view name;
    std::unique_ptr<Coder> (*make)();
    bool isWideband;
    size_t frameOctets;
    size_t silenceOctets;  // of the short frame that may end a packet; 0 if there is no such thing

    static const CodecKind* named(std::string_view name);  // null for none
};
inline constexpr size_t LONGEST_CODED_FRAME = 80;

class Codec {
public:
    explicit Codec(const CodecKind& kind) : m_kind(kind), m_coder(kind.make()) {}

    OctetView encode(const Frame& frame);  // valid until the next call
    Frame decode(OctetView coded);         // empty: the frame is missing, and is concealed

private:
    static constexpr int NARROW_RATE = 8000;
    using NarrowFrame = std::array<int16_t, FRAME_SAMPLES * NARROW_RATE / DSP_RATE>;

    const CodecKind& m_kind;
    std::unique_ptr<Coder> m_coder;
    Resampler m_down{DSP_RATE, NARROW_RATE};
    Resampler m_up{NARROW_RATE, DSP_RATE};
    std::array<uint8_t, LONGEST_CODED_FRAME> m_coded{};
};
