// Runs the DSP in real time. The audio path is the handset, and RTP packets are not encrypted.
#pragma once

#include <gtest/gtest.h>

#include "platform/dsp/engine/dsp.h"
#include "tests/platform/dsp/testSound.h"
#include "tests/support/soon.h"

class RunningDsp : public testing::Test {
protected:
    RunningDsp() {
        EXPECT_TRUE(duasync_init());
        p_duasync_UnitAllocateReq(UT_WBHF);
        p_duasync_UnitSetReq(UT_WBHF, UNIT_PATH, PATH_HANDSET);
        rtp_app_register(
            {[](OctetView packet) { rtp_pkt_send_to_network(VOICE_CHANNEL, packet); },
             [](OctetView packet, SoundTime arrival) { rtp_pkt_send_to_css(VOICE_CHANNEL, packet, arrival); }});
    }
    ~RunningDsp() override {
        rtp_session_stop(VOICE_CHANNEL);
        p_duasync_UnitFreeReq(UT_WBHF);
        Dsp::lock()->simulatedVoice.clear();
    }

    // Returns a loopback address that no other test uses.
    static SocketAddress at(int host, uint16_t port) {
        static const uint32_t block = 127u << 24 | (std::random_device()() % 0xFE00 + 0x100) << 8;
        return SocketAddress::ofIPv4(block + host, port);
    }

    static Sound listen(double seconds) {
        const int number = Dsp::lock()->simulatorRecorder.start(nullptr, static_cast<size_t>(seconds * DSP_RATE));
        Sound heard;
        EXPECT_TRUE(soon([&] { return !(heard = *Dsp::lock()->simulatorRecorder.fetch(number)).empty(); }));
        return heard;
    }
    static VoiceReceiver::Counts received() { return Dsp::lock()->session->receiver.counts(); }
};
