// The coders of G.711, G.722 and G.726, which share their packet loss concealment.
#include <spandsp.h>

#include <cstdlib>
#include <utility>

#include "platform/dsp/frame.h"
#include "platform/dsp/voice/coder.h"

namespace {

template <typename State>
using Owned = std::unique_ptr<State, int (*)(State*)>;

class WaveformCoder : public Coder {
public:
    void decode(OctetView coded, std::span<int16_t> samples) final {
        expand(coded, samples);
        // Only the first frame after a gap is blended, in place and before it enters the history,
        // which thus holds the audio as it is handed out.
        if (std::exchange(m_isConcealing, false))
            // Blends the concealment into the received audio.
            plc_rx(m_concealer.get(), samples.data(), static_cast<int>(samples.size()));
        addToHistory(samples);
    }
    void conceal(std::span<int16_t> samples) final {
        // Hands over the history once, at the start of a gap. A further plc_rx() within the gap
        // would tell the library that audio has arrived again and end the concealment.
        if (!std::exchange(m_isConcealing, true))
            plc_rx(m_concealer.get(), m_history.data(), PLC_HISTORY_LEN);
        plc_fillin(m_concealer.get(), samples.data(), static_cast<int>(samples.size()));
        addToHistory(samples);
    }

private:
    virtual void expand(OctetView coded, std::span<int16_t> samples) = 0;

    // plc_rx() gets the history in one piece. If it got each frame, it would copy overlapping memory.
    void addToHistory(std::span<const int16_t> samples) {
        // shift_left() drops the oldest samples and returns the place where the newest ones go. A
        // frame must not be longer than the history, or the copy would run past its end.
        std::ranges::copy(samples, std::shift_left(m_history.begin(), m_history.end(), std::ssize(samples)));
    }

    Owned<plc_state_t> m_concealer{plc_init(nullptr), plc_free};
    std::array<int16_t, PLC_HISTORY_LEN> m_history{};
    bool m_isConcealing = false;
};

// Limits very loud audio: ADPCM coders overshoot, and the far end's decoder may then wrap around.
Frame limited(std::span<const int16_t> samples) {
    constexpr int16_t LIMIT = 23000;
    // The whole Frame is zeroed first, so a shorter input is followed by silence; a longer one
    // would not fit.
    Frame safe{};
    std::ranges::transform(samples, safe.begin(),
                           [&](int16_t sample) { return std::clamp<int16_t>(sample, -LIMIT, LIMIT); });
    return safe;
}

class G711Coder : public WaveformCoder {
public:
    explicit G711Coder(int law) : m_state(g711_init(nullptr, law), g711_free) {}

    void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) override {
        g711_encode(m_state.get(), coded.data(), samples.data(), static_cast<int>(samples.size()));
    }

private:
    void expand(OctetView coded, std::span<int16_t> samples) override {
        // The library learns the number of octets, not the room in `samples`. G.711 has one octet
        // for each sample, so both spans need the same length.
        g711_decode(m_state.get(), samples.data(), coded.data(), static_cast<int>(coded.size()));
    }

    Owned<g711_state_t> m_state;
};

class G722Coder : public WaveformCoder {
public:
    void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) override {
        g722_encode(m_encoder.get(), coded.data(), limited(samples).data(), static_cast<int>(samples.size()));
    }

private:
    void expand(OctetView coded, std::span<int16_t> samples) override {
        g722_decode(m_decoder.get(), samples.data(), coded.data(), static_cast<int>(coded.size()));
        // Storing the corrected sample lets a run of wrapped ones be recognised: after 30000, both
        // -30000 and then -29000 become 32767.
        for (int16_t& sample : samples)
            m_previous = sample = unwrapped(sample);
    }

    // The library's decoder wraps around instead of clipping, which crackles loudly. Voice never jumps like that.
    int16_t unwrapped(int16_t sample) const {
        constexpr int LOUD = 24000, JUMP = 45000;
        // Wrapping shifts a value by 65536: after 30000, a true 35000 arrives as -30536, a jump of
        // 60536. The arithmetic is in int, so neither the difference nor the absolute value of
        // -32768 overflows.
        if (std::abs(sample) <= LOUD || std::abs(sample - m_previous) <= JUMP)
            return sample;
        // A jump this large needs a previous sample beyond 12232 on the other side of zero, so its
        // sign tells which end was exceeded.
        return m_previous > 0 ? INT16_MAX : INT16_MIN;
    }

    static constexpr int BIT_RATE = 64000;
    Owned<g722_encode_state_t> m_encoder{g722_encode_init(nullptr, BIT_RATE, 0), g722_encode_free};
    Owned<g722_decode_state_t> m_decoder{g722_decode_init(nullptr, BIT_RATE, 0), g722_decode_free};
    int16_t m_previous = 0;
};

class G726Coder : public WaveformCoder {
public:
    void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) override {
        g726_encode(m_encoder.get(), coded.data(), limited(samples).data(), static_cast<int>(samples.size()));
    }

private:
    void expand(OctetView coded, std::span<int16_t> samples) override {
        g726_decode(m_decoder.get(), samples.data(), coded.data(), static_cast<int>(coded.size()));
    }

    // Packs the samples as specified by RFC 3551.
    static Owned<g726_state_t> newState() {
        constexpr int BIT_RATE = 32000;
        return {g726_init(nullptr, BIT_RATE, G726_ENCODING_LINEAR, G726_PACKING_RIGHT), g726_free};
    }
    // The prediction adapts to the samples that went before, so each direction needs a state of
    // its own.
    Owned<g726_state_t> m_encoder = newState();
    Owned<g726_state_t> m_decoder = newState();
};

}  // namespace

std::unique_ptr<Coder> makeMuLawCoder() {
    return std::make_unique<G711Coder>(G711_ULAW);
}

std::unique_ptr<Coder> makeALawCoder() {
    return std::make_unique<G711Coder>(G711_ALAW);
}

std::unique_ptr<Coder> makeG722Coder() {
    return std::make_unique<G722Coder>();
}

std::unique_ptr<Coder> makeG726Coder() {
    return std::make_unique<G726Coder>();
}
