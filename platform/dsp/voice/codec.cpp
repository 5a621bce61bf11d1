/*
 * Finds a codec by name and converts frames between the DSP's rate and the codec's. Wideband
 * coders work on the DSP's frames directly, the others through a resampler in each direction. The
 * coder and both resamplers are kept between calls, so one Codec should serve a single stream,
 * frame by frame in order.
 */
#include "platform/dsp/voice/codec.h"

const CodecKind* CodecKind::named(std::string_view name) {
    static constexpr CodecKind KINDS[] = {
        {"pcmu/8000", makeMuLawCoder, false, 80, 0},
        {"pcma/8000", makeALawCoder, false, 80, 0},
        {"G722/8000", makeG722Coder, true, 80, 0},
        {"G726-32/8000", makeG726Coder, false, 40, 0},
        {"G729/8000", makeG729Coder, false, 10, G729_SID_OCTETS},
    };
    // The match is exact and case-sensitive: "PCMU/8000" gives nullptr.
    const auto kind = std::ranges::find(KINDS, name, &CodecKind::name);
    return kind == std::end(KINDS) ? nullptr : kind;
}

OctetView Codec::encode(const Frame& frame) {
    const auto coded = std::span(m_coded).first(m_kind.frameOctets);
    if (m_kind.isWideband) {
        m_coder->encode(frame, coded);
        return coded;
    }
    NarrowFrame narrow{};
    m_down.convert(frame, narrow);
    m_coder->encode(narrow, coded);
    return coded;
}

Frame Codec::decode(OctetView coded) {
    Frame frame{};
    NarrowFrame narrow{};
    const auto samples = m_kind.isWideband ? std::span<int16_t>(frame) : std::span<int16_t>(narrow);
    if (coded.empty())
        m_coder->conceal(samples);
    else
        m_coder->decode(coded, samples);
    // Concealed frames pass through the resampler too, so its input has no gaps.
    if (!m_kind.isWideband)
        m_up.convert(narrow, frame);
    return frame;
}
