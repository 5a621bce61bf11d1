/*
 * Carries generated sound over a simulated line and judges what is heard by its level, pitch and
 * onset, and by the receiver's counts. Loss, jitter or another sender is set on the line before
 * the next carry(), which goes on from the state that earlier calls left, so their order matters.
 * The G.722 and RTP tests feed the decoder and the packet reader directly. The last test records
 * calls on the line as starting points for fuzzing a bare receiver.
 */
#include <gtest/gtest.h>

#include "tests/platform/dsp/simulatedLine.h"
#include "tests/platform/dsp/testSound.h"
#include "tests/support/fuzz.h"

using namespace std::chrono_literals;

namespace {

using Packet = SimulatedLine::Packet;

TEST(Voice, EachCodecCarriesItsBandInPacketsOfItsSize) {
    const struct {
        const char* codec;
        std::chrono::milliseconds packetTime;
        size_t payload;
        bool isWideband;
    } CASES[] = {{"pcmu/8000", 20ms, 160, false},
                 {"pcma/8000", 60ms, 480, false},
                 {"G722/8000", 20ms, 160, true},
                 {"G726-32/8000", 10ms, 40, false},
                 {"G729/8000", 30ms, 30, false}};
    for (const auto& row : CASES) {
        SCOPED_TRACE(row.codec);
        SimulatedLine line(row.codec, row.packetTime);
        EXPECT_NEAR(peakAt(after(0.3, line.carry(sine(600, 1), 60)), 600), 8000, 1200);
        // Sound sampled at 8000 Hz holds nothing above 4000 Hz, so a 5000 Hz tone must vanish in
        // the narrowband codecs and survive only in G.722, which samples at 16000 Hz.
        EXPECT_NEAR(peakAt(after(0.3, line.carry(sine(5000, 1), 60)), 5000), row.isWideband ? 8000 : 0, 800);

        const auto first = RtpPacket::read(line.sent[0]), second = RtpPacket::read(line.sent[1]);
        EXPECT_EQ(line.sent[0].size(), 12 + row.payload);
        EXPECT_TRUE(first->marker && !second->marker);
        EXPECT_EQ(second->sequence, first->sequence + 1);
        // The RTP clock runs at 8 ticks per millisecond even for G.722, in spite of its doubled
        // sampling rate: 20 ms give 160 ticks, 60 ms give 480.
        EXPECT_EQ(second->timestamp - first->timestamp, 8 * row.packetTime.count());
    }
}

TEST(Voice, ConcealsLittleMoreThanIsLostAndFollowsTheJitterUpAndDown) {
    SimulatedLine line;
    line.loss = 0.05;
    line.jitter = 60;
    line.carry({}, 12000);
    EXPECT_LT(line.concealedShare(), line.lostShare() + 0.01);
    EXPECT_GT(line.receiver.takeMeanBufferDelay(), 30ms);
    // The mean difference of two random delays is a third of their range.
    EXPECT_NEAR(line.receiver.interarrivalJitter(), 8 * 20, 80);

    // The same line goes on undisturbed, which shows that the buffer shrinks again and that the
    // jitter estimate decays to exactly 0.
    line.loss = line.jitter = 0;
    line.carry({}, 3000);
    EXPECT_LE(line.receiver.counts().lastBufferDelay, 20ms);
    EXPECT_EQ(line.receiver.interarrivalJitter(), 0u);
}

TEST(Voice, AGapIsBridgedAndThenFades) {
    SimulatedLine line;
    line.carry(sine(400, 1), 100);
    line.loss = 1;
    const Sound heard = line.carry({}, 30);
    EXPECT_GT(loudestSample(after(0.04, heard)), 2000);
    EXPECT_LT(loudestSample(after(0.15, heard)), 10);
}

TEST(Voice, ANewSourceIsHeardAtOnce) {
    SimulatedLine line;
    line.carry({}, 100);
    line.sender.emplace().use(CodecKind::named("pcmu/8000"), 0, 20ms);
    // Only the sender is new; the receiver still has the state of the old source. If nothing is
    // heard at all, the onset counts as 1 and fails the limit.
    EXPECT_LT(onset(line.carry(sine(600, 1), 50)).value_or(1), 0.06);
}

// The phone's own encoder limits its output, so this test uses the codes with the largest steps to overdrive the
// library's decoder.
TEST(Voice, G722ClipsWhereItsDecoderWouldWrapAround) {
    constexpr uint8_t LOUDEST_RISE = 0xE0, LOUDEST_FALL = 0xC4;
    Codec codec(*CodecKind::named("G722/8000"));
    Sound heard;
    for (int frame = 0; frame < 20; ++frame) {
        Packet coded(80, LOUDEST_RISE);
        std::fill_n(coded.begin(), 40, LOUDEST_FALL);
        append(heard, codec.decode(coded));
    }
    // Without this, the next check would also pass if the codes had failed to overdrive the
    // decoder.
    ASSERT_GT(loudestSample(heard), 32000);
    // A wrap-around shows as a jump across nearly the whole range: 32000 followed by -32000 is a
    // step of 64000.
    const auto leap = [](int a, int b) { return std::abs(b) > 24000 && std::abs(a - b) > 45000; };
    EXPECT_EQ(std::ranges::adjacent_find(heard, leap), heard.end());
}

TEST(RtpPacket, FindsThePayloadOrRefuses) {
    // The low four bits of the flags count sources of four octets each, so 0x82 needs eight octets
    // and finds five. 0x90 adds an extension whose length is in words, and with 0xA0 the last
    // octet counts the padding, itself included: 2 leaves only the 7, while 4 exceeds the three
    // octets present.
    const struct {
        uint8_t flags;
        Packet behindHeader;
        std::optional<Packet> payload;
    } CASES[] = {
        {0x80, {1, 2}, Packet{1, 2}},
        {0x40, {1, 2}, {}},
        {0x81, {0, 0, 0, 0, 7}, Packet{7}},
        {0x82, {0, 0, 0, 0, 7}, {}},
        {0x90, {0, 0, 0, 1, 0, 0, 0, 0, 7}, Packet{7}},
        {0x90, {0, 0, 0, 2, 0, 0, 0, 0, 7}, {}},
        {0xA0, {7, 0, 2}, Packet{7}},
        {0xA0, {7, 0, 4}, {}},
        {0xA0, {7, 0}, {}},
    };
    for (const auto& row : CASES) {
        const Packet octets = OctetWriter().u8(row.flags).zeros(11).append(row.behindHeader).take();
        const auto packet = RtpPacket::read(octets);
        EXPECT_EQ(packet ? std::optional(Packet(packet->payload.begin(), packet->payload.end())) : std::nullopt,
                  row.payload);
    }
    EXPECT_FALSE(RtpPacket::read(Packet(11, 0x80)));
    EXPECT_FALSE(RtpPacket::read({}));
}

TEST(Voice, OtherPayloadTypesAreNotPlayed) {
    constexpr uint8_t COMFORT_NOISE = 13;
    SimulatedLine line;
    // The sound is encoded as usual and only the payload type is foreign, so the silence must come
    // from the receiver's check of the type.
    line.sender->use(CodecKind::named("pcmu/8000"), COMFORT_NOISE, 20ms);
    EXPECT_EQ(loudestSample(line.carry(sine(600, 1), 50)), 0);
    EXPECT_EQ(line.receiver.counts().packets, 0u);
}

// The first octet selects the codec. Then follow any number of: frames to wait, a length, and a datagram.
TEST(Fuzz, ReceivedVoice) {
    constexpr const char* CODECS[] = {"pcmu/8000", "pcma/8000", "G722/8000", "G726-32/8000", "G729/8000"};
    std::vector<std::string> calls;
    for (const char* codec : CODECS) {
        SimulatedLine line(codec);
        line.carry(babble(0.2), 12);
        OctetWriter call;
        // Each codec adds one call, so the number of calls so far is the index of this codec in
        // CODECS, which the fuzzed function reads back.
        call.u8(calls.size());
        for (const Packet& packet : line.sent)
            call.u8(2).u8(packet.size()).append(packet);
        calls.emplace_back(textOf(call.view()));
    }
    fuzz(calls, 1000, [&](std::string_view call) {
        OctetReader input(octetsOf(call));
        VoiceReceiver receiver;
        receiver.use(CodecKind::named(CODECS[input.u8() % std::size(CODECS)]), 0);
        for (SoundTime now; !input.atEnd();) {
            for (int frames = input.u8() % 32; frames > 0; --frames)
                receiver.next(now += FRAME_TIME);
            receiver.put(input.take(input.u8()), now);
        }
    });
}

}  // namespace
