// Whatever arrives on the voice channel: tools/fuzz searches with this, and the tests run it on damaged packets.
#include "platform/dsp/voice/voiceReceiver.h"

// The first octet picks the codec. Then, again and again: frames to wait, a length, and a datagram.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    constexpr const char* CODECS[] = {"pcmu/8000", "pcma/8000", "G722/8000", "G726-32/8000", "G729/8000"};
    OctetReader input({data, size});
    VoiceReceiver receiver;
    receiver.use(CodecKind::named(CODECS[input.u8() % std::size(CODECS)]), 0);
    for (SoundTime now; !input.atEnd();) {
        for (int frames = input.u8() % 32; frames > 0; --frames)
            receiver.next(now += FRAME_TIME);
        receiver.put(input.take(input.u16() % 1024), now);
    }
    return 0;
}
