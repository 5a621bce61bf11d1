#include "tests/platform/dsp/runningDsp.h"

#include <filesystem>
#include <fstream>

#include "platform/dsp/soundDevice.h"
#include "platform/tasks/taskLib.h"

namespace {

const RtpParameters MU_LAW{"pcmu/8000", 0, 0, 20ms};

// Returns the thread's numbers of context switches.
std::string wakeUpsOfDspTask() {
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::ifstream file(thread.path() / "status");
        const std::string status(std::istreambuf_iterator<char>(file), {});
        if (status.starts_with("Name:\ttDsp\n"))
            return status.substr(status.find("voluntary_ctxt_switches"));
    }
    return "";
}

TEST_F(RunningDsp, SpeaksToItselfThroughItsSocketAndTakesItsPortAgainAtOnce) {
    for (int call = 0; call < 20; ++call)
        ASSERT_TRUE(rtp_session_start(VOICE_CHANNEL, {at(1, 4000), at(1, 4000), MU_LAW}));
    Dsp::lock()->simulatedVoice.put(sine(700, 30));
    EXPECT_TRUE(soon([] { return std::abs(peakAt(listen(0.2), 700) - 8000) < 400; }));
}

TEST_F(RunningDsp, MarksItsPacketsAndKeepsItsSourceThroughAChangeOfCodec) {
    const Descriptor farEnd = openUdpSocket(at(2, 4000));
    setSocketOption(farEnd.get(), IPPROTO_IP, IP_RECVTOS, 1);
    uint8_t buffer[1500];
    int typeOfService = 0;
    const auto next = [&] {
        alignas(cmsghdr) char control[64];
        iovec space{buffer, sizeof buffer};
        msghdr message{.msg_iov = &space, .msg_iovlen = 1, .msg_control = control, .msg_controllen = sizeof control};
        const auto length = static_cast<size_t>(recvmsg(farEnd.get(), &message, 0));
        typeOfService = *CMSG_DATA(CMSG_FIRSTHDR(&message));
        return RtpPacket::read({buffer, length}).value();
    };
    rtp_session_preinit_qos_parameters(6, 46);
    ASSERT_TRUE(rtp_session_start(VOICE_CHANNEL, {at(1, 4000), at(2, 4000), MU_LAW}));
    RtpPacket last = next();
    EXPECT_EQ(typeOfService, 46 << 2);

    rtp_session_preinit_qos_parameters(6, 34);
    ASSERT_TRUE(rtp_session_update(VOICE_CHANNEL, {"pcma/8000", 8, 8, 30ms}));
    while (last.payloadType != 8) {
        const RtpPacket before = std::exchange(last, next());
        ASSERT_EQ(last.ssrc, before.ssrc);
        ASSERT_EQ(last.sequence, before.sequence + 1);
    }
    EXPECT_EQ(last.payload.size(), 240u);
    EXPECT_EQ(typeOfService, 34 << 2);
}

TEST_F(RunningDsp, HearsOnlyTheFarEndAndNothingOversized) {
    const Descriptor farEnd = openUdpSocket(at(2, 4002)), stranger = openUdpSocket(at(3, 4000));
    EXPECT_FALSE(rtp_session_start(VOICE_CHANNEL, {at(3, 4000), at(2, 4000), MU_LAW})) << "the port is taken";
    ASSERT_TRUE(rtp_session_start(VOICE_CHANNEL, {at(1, 4000), at(2, 4000), MU_LAW}));
    const std::vector<uint8_t> payload(160), oversized(8000);
    sendDatagram(stranger.get(), RtpPacket{.payload = payload}.octets(), at(1, 4000));
    sendDatagram(farEnd.get(), RtpPacket{.payload = oversized}.octets(), at(1, 4000));
    for (int burst = 0; burst < 10; ++burst)
        sendDatagram(farEnd.get(), RtpPacket{.payload = payload}.octets(), at(1, 4000));
    sendDatagram(farEnd.get(), octetsOf("cut"), at(1, 4000));
    ASSERT_TRUE(soon([] { return received().droppedPackets == 1; }));
    EXPECT_EQ(Dsp::lock()->socket.dropped(), 1u) << "by the kernel, whom a flood costs little";
    EXPECT_EQ(received().packets, 10u);
}

TEST_F(RunningDsp, RestsAfterTheLastSoundThoughAPathIsSelected) {
    static std::atomic<bool> hasEnded;
    p_duasync_RegisterCallback([](Generator generator) { hasEnded = !p_duasync_IsMelodyPlaying(UT_WBHF, generator); });
    const Melody beep{Note::of(900, 4000, 20)};
    ASSERT_TRUE(p_duasync_PlayMelodyReq(UT_WBHF, GENERATOR_VOICE_PATH, {&beep, 1}, UNITY_GAIN));
    EXPECT_TRUE(soon([] { return hasEnded.load(); }));
    EXPECT_TRUE(soon([] {
        const std::string before = wakeUpsOfDspTask();
        taskDelay(1s);
        return !before.empty() && wakeUpsOfDspTask() == before;
    }));
    EXPECT_EQ(listen(0.05).size(), 800u) << "it does not wake again";
}

TEST_F(RunningDsp, ADeviceRecordsPacesItsWriterAndLetsItEnd) {
    auto microphone = SoundDevice::open("hw:0,1", SoundDevice::Direction::capture);
    EXPECT_FALSE(SoundDevice::open("hw:0,1", SoundDevice::Direction::capture));
    EXPECT_FALSE(SoundDevice::open("default", SoundDevice::Direction::playback));
    Dsp::lock()->simulatedVoice.put(sine(700, 30));
    Sound recorded(DSP_RATE / 10);
    EXPECT_TRUE(soon([&] { return microphone->read(recorded) && peakAt(recorded, 700) > 7900; }));

    std::atomic<bool> hasWrittenAll = true;
    const int player = taskSpawn("tPlayer", 100, 0, 0, [&] {
        hasWrittenAll = SoundDevice::open("hw:0,1", SoundDevice::Direction::playback)->write(sine(500, 100));
        return 0;
    });
    EXPECT_TRUE(soon([] { return peakAt(listen(0.1), 500) > 7900; }));
    taskDelete(player);
    ASSERT_EQ(taskJoin(player, 30s), 0);
    EXPECT_FALSE(hasWrittenAll);
}

}  // namespace
