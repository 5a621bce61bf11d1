// The only file that uses bcg729, which is under the GPL, version 3.
extern "C" {
#include <bcg729/decoder.h>
#include <bcg729/encoder.h>
}

#include "platform/dsp/voice/coder.h"

namespace {

// Encoder and decoder each have their own state, which depends on the frames before, so an object
// must get the frames of one stream in order.
class G729Coder : public Coder {
public:
    void encode(std::span<const int16_t> samples, std::span<uint8_t> coded) override {
        uint8_t length = 0;
        // `length` is not needed: without silence suppression, each frame of 80 samples gives 10
        // octets, the frameOctets of this codec.
        bcg729Encoder(m_encoder.get(), samples.data(), coded.data(), &length);
    }
    void decode(OctetView coded, std::span<int16_t> samples) override {
        // Only the length tells the two kinds of frame apart: 2 octets are noise parameters, 10
        // are voice.
        const bool isSilence = coded.size() == G729_SID_OCTETS;
        bcg729Decoder(m_decoder.get(), coded.data(), static_cast<uint8_t>(coded.size()), false, isSilence, false,
                      samples.data());
    }
    // During silence this continues the comfort noise that the far end has described.
    void conceal(std::span<int16_t> samples) override {
        constexpr bool ERASED = true;
        bcg729Decoder(m_decoder.get(), nullptr, 0, ERASED, false, false, samples.data());
    }

private:
    // Must stay false, since Codec::encode() returns 10 octets for each frame, even if the encoder
    // wrote fewer.
    static constexpr bool SUPPRESS_SILENCE = false;
    std::unique_ptr<bcg729EncoderChannelContextStruct, decltype(&closeBcg729EncoderChannel)> m_encoder{
        initBcg729EncoderChannel(SUPPRESS_SILENCE), closeBcg729EncoderChannel};
    std::unique_ptr<bcg729DecoderChannelContextStruct, decltype(&closeBcg729DecoderChannel)> m_decoder{
        initBcg729DecoderChannel(), closeBcg729DecoderChannel};
};

}  // namespace

std::unique_ptr<Coder> makeG729Coder() {
    return std::make_unique<G729Coder>();
}
