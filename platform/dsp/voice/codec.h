// A codec: turns frames of the DSP into their coded form for RTP, and back.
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
    // The length of the shorter frame by which a far end may describe silence; 0: the codec has none. The phone sends
    // whole frames only.
    size_t silenceOctets;

    static const CodecKind* named(std::string_view name);  // null for an unknown name
};
inline constexpr size_t MAX_CODED_FRAME_LENGTH = 80;

class Codec {
public:
    explicit Codec(const CodecKind& kind) : m_kind(kind), m_coder(kind.make()) {}

    OctetView encode(const Frame& frame);  // the coded frame is valid until the next call
    // Takes one coded frame, as long as frameOctets or silenceOctets tells. Without octets: the frame is missing, and
    // similar sound takes its place.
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
