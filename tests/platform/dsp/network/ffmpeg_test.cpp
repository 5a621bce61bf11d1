// Tests each codec with FFmpeg as the far end, in both directions.
#include <cmath>
#include <fstream>
#include <future>

#include "platform/dsp/waveFile.h"
#include "tests/platform/dsp/runningDsp.h"
#include "tests/support/temporaryRoot.h"

namespace {

// Returns the ratio of the received sound to its difference from the original in decibels, at the best delay and gain.
double likeness(SoundView said, SoundView heard) {
    double best = 0;
    const SoundView piece = after(1, said).first(DSP_RATE / 5);
    for (size_t delay = 0; delay + piece.size() <= heard.size(); ++delay) {
        const SoundView candidate = heard.subspan(delay, piece.size());
        int64_t common = 0, own = 1;
        for (const int16_t *a = piece.data(), *b = candidate.data(); a != piece.data() + piece.size(); ++a, ++b) {
            common += *a * *b;
            own += *b * *b;
        }
        best = std::max(best, std::pow(common, 2) / static_cast<double>(own));
    }
    return -10 * std::log10(1 - best / (power(piece) * static_cast<double>(piece.size())));
}

class Ffmpeg : public RunningDsp {
protected:
    std::string path(const char* name) const { return m_root.path() / name; }
    void write(const char* name, std::string_view content) const { std::ofstream(path(name)) << content; }
    std::string read(const char* name) const {
        std::ifstream file(path(name));
        return {std::istreambuf_iterator<char>(file), {}};
    }
    int ffmpeg(const std::string& arguments) const {
        return std::system(
            ("cd " + path("") + " && timeout 60 ffmpeg -nostdin -v error -y " + arguments + " >/dev/null").c_str());
    }

    TemporaryRoot m_root;
};

TEST_F(Ffmpeg, DecodesWhatWeCodeAndTheOtherWayRound) {
    const struct {
        const char *codec, *format, *encoder;
        double decibels;
    } CASES[] = {{"pcmu/8000", "-f mulaw -ar 8000", "-ar 8000 -f mulaw", 30},
                 {"pcma/8000", "-f alaw -ar 8000", "-ar 8000 -f alaw", 30},
                 {"G722/8000", "-f g722", "-f g722", 30},
                 {"G726-32/8000", "-f g726le -code_size 4", "-ar 8000 -b:a 32k -f g726le", 25},
                 {"G729/8000", "-f g729", nullptr, 10}};
    const Sound said = babble(1.5);
    write("said.wav", waveFileOf(said));
    for (const auto& row : CASES) {
        SCOPED_TRACE(row.codec);
        const CodecKind& kind = *CodecKind::named(row.codec);
        const auto compareDecoders = [&] {
            ASSERT_EQ(ffmpeg(row.format + std::string(" -i coded heard.wav")), 0);
            Codec codec(kind);
            Sound ours;
            const std::string coded = read("coded");
            for (OctetReader frames(octetsOf(coded)); frames.remaining() >= kind.frameOctets;)
                append(ours, codec.decode(frames.take(kind.frameOctets)));
            EXPECT_GT(likeness(readWaveFile(octetsOf(read("heard.wav"))).samples, after(0.99, ours)), row.decibels);
            EXPECT_GT(likeness(said, after(0.99, ours)), 2) << "G.729 keeps no more of the wave than that";
        };
        Codec codec(kind);
        std::string coded;
        for (size_t frame = 0; frame < 150; ++frame)
            coded += textOf(codec.encode(frameOf(said, frame)));
        write("coded", coded);
        compareDecoders();
        if (row.encoder && ffmpeg("-i said.wav " + std::string(row.encoder) + " coded") == 0)
            compareDecoders();
        else
            EXPECT_FALSE(row.encoder);
    }
}

// FFmpeg cannot receive G.729 over RTP, and sends G.726 in packets with incomplete frames.
TEST_F(Ffmpeg, HearsUsOverRtpAndIsHeard) {
    const struct {
        RtpParameters ours;
        const char* encoder;
    } CASES[] = {{{"pcmu/8000", 0, 0}, "pcm_mulaw -ar 8000"},
                 {{"pcma/8000", 8, 8}, "pcm_alaw -ar 8000"},
                 {{"G722/8000", 9, 9}, "g722"},
                 {{"G726-32/8000", 98, 98}, nullptr}};
    write("said.wav", waveFileOf(sine(500, 2)));
    for (const auto& [ours, encoder] : CASES) {
        SCOPED_TRACE(ours.codecName);
        // ffmpeg listens on all addresses, so the port must be free on all of them.
        const uint16_t port = localAddressOf(openUdpSocket(SocketAddress::any(AF_INET, 0)).get())->port();
        const auto farEnd = *SocketAddress::of("127.0.0.1", port);
        const std::string type = std::to_string(ours.sendPayloadType);
        write("call.sdp", "v=0\nc=IN IP4 127.0.0.1\nm=audio " + std::to_string(port) + " RTP/AVP " + type +
                              "\na=rtpmap:" + type + " " + ours.codecName + "\n");
        ASSERT_TRUE(rtp_session_start(VOICE_CHANNEL, {at(1, 4000), farEnd, ours}));
        Dsp::lock()->simulatedVoice.put(sine(700, 60));
        ASSERT_EQ(ffmpeg("-protocol_whitelist file,udp,rtp -analyzeduration 1 -i call.sdp -t 1 heard.wav"), 0);
        EXPECT_NEAR(peakAt(after(0.2, readWaveFile(octetsOf(read("heard.wav"))).samples), 700), 8000, 400);
        if (!encoder)
            continue;
        auto speaker = std::async([&, encoder = encoder] {
            return ffmpeg("-re -i said.wav -af asetnsamples=320 -c:a " + std::string(encoder) + " -f rtp 'rtp://" +
                          at(1, 0).text() + ":4000?pkt_size=172'");
        });
        EXPECT_TRUE(soon([] { return std::abs(peakAt(listen(0.2), 500) - 8000) < 400; }));
        EXPECT_EQ(speaker.get(), 0);
    }
}

}  // namespace
