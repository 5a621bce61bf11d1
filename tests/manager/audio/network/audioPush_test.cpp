/*
 * Starts audio pushes on the running audio tasks and follows how they share the phone with calls,
 * rings and the user. A push that plays gets its sound from an ffmpeg process, and one that
 * transmits sends to a simulated far end. Each test then checks three results: the sound, the
 * prompt on the screen and the hook events meant for the call server. A push on its own must cause
 * no hook events, so those found come from calls. The last test checks the push parameters without
 * any tasks.
 */
#include "manager/audio/audio/push/audioPush.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "manager/audio/audio/push/validatedPush.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/resources/texts/textIds.h"
#include "tests/manager/audio/audioTasks.h"

namespace {

// Sends a tone of 600 Hz in packets of 20 ms for the lifetime of the object.
class Ffmpeg {
public:
    Ffmpeg(const std::string& codec, uint32_t address, const std::string& port) {
        // With exec the shell becomes ffmpeg, so the process number kept here is the one to kill.
        // A packet has 160 samples, 20 ms at 8000 Hz, and is sent in real time. A ttl of 0 keeps
        // multicast packets on this machine.
        const std::string command =
            "exec ffmpeg -nostdin -v error -re -f lavfi -i sine=600:r=8000:d=100:samples_per_frame=160 -c:a " + codec +
            " -f rtp 'rtp://" + ipv4Text(address) + ":" + port + "?localaddr=127.0.0.1&ttl=0' >/dev/null";
        const char* words[] = {"sh", "-c", command.c_str(), nullptr};
        EXPECT_EQ(posix_spawnp(&m_process, "sh", nullptr, nullptr, const_cast<char**>(words), environ), 0);
    }
    ~Ffmpeg() {
        // The number is still 0 if the process could not be started, and kill() with 0 would hit
        // the test's own process group.
        if (m_process > 0 && kill(m_process, SIGKILL) == 0)
            waitpid(m_process, nullptr, 0);
    }

private:
    pid_t m_process = 0;
};

struct AudioPush : AudioTasks {
    static constexpr int FIRST_KEY = 0, LAST_KEY = 3;

    // Leaves out the mode and the remote address, which makes this a push that the phone plays.
    static PushParams receivePush(const std::string& codec) {
        return {.localPort = "24000", .codec = codec, .codecSize = "20", .alertTimes = "0", .timerValue = "30"};
    }

    // Returns the text of the interrupt screen, or NO_TEXT_ID if none is shown.
    int shown() {
        // Reads all waiting messages, so the last one decides. A message that shows no screen
        // clears the earlier one, and m_screen keeps its value when there are no messages.
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), NO_WAIT)) {
            const auto show = message->get(SHOW_STATUS_SCREEN);
            m_screen = show ? show->screen : nullptr;
        }
        return m_screen ? m_screen->getLongLine().textId : NO_TEXT_ID;
    }

    void press(int softKey) {
        // Calling shown() also brings m_screen up to date, so the key goes to the screen that is
        // displayed now.
        ASSERT_NE(shown(), NO_TEXT_ID);
        m_screen->handleKey(KEY_CLASS_SOFT, softKey);
        waitForQueuedMessages(TASK_AUDIO);
    }

    StatusScreenPointer m_screen;
    FarEnd m_caller;
};

TEST_F(AudioPush, TakesTheSpeakerUnknownToTheServerAndEndsByItsSilence) {
    PushParams push = receivePush("PCMU");
    push.timerValue = "5";
    push.isBarge = "1";
    {
        const Ffmpeg server("pcm_mulaw", ownAddress(), push.localPort);
        ASSERT_TRUE(soon([&] {  // ffmpeg may be slow to start
            // A push may have ended by silence before ffmpeg sends its first packet, so it is
            // started again if none is active.
            if (!CAudioPush::isPushActive())
                give(START_AUDIO_PUSH, push);
            return peakAt(hear("speaker", 0.2), 600) > AUDIBLE;
        }));
        EXPECT_EQ(shown(), PROMPT_PRESS_CANCEL_TO_END_AUDIO_ALERT);
        // The ring arrives while a barging push is playing, so it has to wait.
        alerterRingKind(RingKind::inside);
        waitForQueuedMessages(TASK_ALERT);
        EXPECT_FALSE(audioAdaptor().IsRingingContinuously());
    }
    // The server was stopped at the end of the block. The silence that follows ends the push, and
    // the ring that was held back begins.
    EXPECT_TRUE(soon([] { return audioAdaptor().IsRingingContinuously(); })) << "the call that has waited";
    EXPECT_FALSE(audioIsOffHook() || audioIsStarted());
    EXPECT_EQ(shown(), NO_TEXT_ID);
    EXPECT_EQ(hookEvents(), "");
}

TEST_F(AudioPush, EndsWhenACallRings) {
    give(START_AUDIO_PUSH, receivePush("PCMU"));
    // This push does not barge, so the ring ends it at once, and lifting the handset then answers
    // the call.
    alerterRingKind(RingKind::inside);
    EXPECT_TRUE(soon([] { return audioAdaptor().IsRingingContinuously(); }));
    EXPECT_EQ(shown(), NO_TEXT_ID);
    liftHandset(true);
    EXPECT_EQ(hookEvents(), "off");
}

TEST_F(AudioPush, LeavesALiftedHandsetToTheRingingCall) {
    PushParams barging = receivePush("PCMU");
    barging.isBarge = "1";
    const PushParams awaitingUser{
        .remoteAddr = "127.0.0.1", .remotePort = "24002", .mode = "send", .codec = "PCMU", .codecSize = "20"};
    // Neither push is ended by the ring: one barges and the other still waits for the user.
    // Lifting the handset must end both and be reported to the server as an answer.
    for (const PushParams& push : {barging, awaitingUser}) {
        give(START_AUDIO_PUSH, push);
        alerterRingKind(RingKind::inside);
        waitForQueuedMessages(TASK_AUDIO);
        EXPECT_TRUE(CAudioPush::hasBegun()) << push.mode;
        liftHandset(true);
        EXPECT_FALSE(CAudioPush::hasBegun()) << push.mode;
        alerterRingKind(RingKind::stop);
        liftHandset(false);
        EXPECT_EQ(hookEvents(), "off on") << push.mode;
    }
}

TEST_F(AudioPush, InterruptsACallByMulticastAndHandsItBack) {
    liftHandset(true);
    connect(m_caller.destination());
    say(440, 60);
    PushParams push = receivePush("PCMA");
    push.multicastGroup = 239u << 24 | (ownAddress() & 0xFFFFFF);
    give(START_AUDIO_PUSH, push);
    const Ffmpeg server("pcm_alaw", push.multicastGroup, push.localPort);
    EXPECT_TRUE(comesToHear("handset", 600));
    // The microphone has sound all the time, but the call gets no packets while the push has the
    // phone.
    EXPECT_EQ(m_caller.listen(), FarEnd::NOTHING);
    EXPECT_EQ(shown(), PROMPT_PRESS_CANCEL_TO_RESUME_CALL);

    press(LAST_KEY);
    EXPECT_TRUE(m_caller.comesToHear(FarEnd::SOUND));
    // Twenty packets of 20 ms fill the 0.4 seconds that are recorded.
    const auto speak = [&] { m_caller.speak(SocketAddress::ofIPv4(ownAddress(), CALL_PORT), 20); };
    EXPECT_TRUE(soon([&] { return peakAt(hear("handset", 0.4, speak), 1000) > AUDIBLE; }));
    // Neither the interruption nor the return to the call is reported to the server.
    EXPECT_EQ(hookEvents(), "off");
}

TEST_F(AudioPush, GivesWayToACallWhoseMediaItHasHeldBack) {
    give(START_AUDIO_PUSH, receivePush("PCMU"));
    connect(m_caller.destination());
    // The call has been given its media, but sends nothing as long as the push lasts.
    EXPECT_EQ(m_caller.listen(), FarEnd::NOTHING);
    CAudioPush::hookToAudio();
    waitForQueuedMessages(TASK_AUDIO);
    // Nobody speaks in this test, so packets with silence are enough to show that the call now has
    // its media.
    EXPECT_TRUE(m_caller.comesToHear(FarEnd::SILENCE));
    EXPECT_TRUE(audioIsSpeakerOn());
    EXPECT_EQ(hookEvents(), "off");
}

// The server ends the call and takes the phone off hook again for the next call.
TEST_F(AudioPush, GivesWayToACallThatFollowsTheInterruptedOne) {
    notify(SPEAKER_BUTTON);
    connect(m_caller.destination());
    give(START_AUDIO_PUSH, receivePush("PCMU"));
    notify(DISCONNECT);
    CAudioPush::hookToAudio();
    waitForQueuedMessages(TASK_AUDIO);
    EXPECT_TRUE(audioIsSpeakerOn());
    EXPECT_EQ(hookEvents(), "off on off");
}

TEST_F(AudioPush, TellsAWirelessHeadsetThatItIsNeeded) {
    constexpr int HEADSET = 2, SPEAKER = 1, ACTIVE = 697, INACTIVE = 770;
    setSetting<eDATA_OPTAUDIOPATH>(HEADSET);
    CHeadsetBiDir::getInstance().SetHeadsetBidDirMode(1);
    const auto start = [] { give(START_AUDIO_PUSH, receivePush("PCMU")); };
    // The signal is short, so the DSP's clock is stopped until the push has been requested.
    EXPECT_GT(peakAt(hearAllOf("headset", 0.4, start), ACTIVE), 4000);
    EXPECT_GT(peakAt(hearAllOf("headset", 0.4, [] { notify(STOP_AUDIO_PUSH); }), INACTIVE), 4000);
    // The mode and the setting outlive this test, so both are put back for the next one.
    CHeadsetBiDir::getInstance().SetHeadsetBidDirMode(0);
    setSetting<eDATA_OPTAUDIOPATH>(SPEAKER);
}

TEST_F(AudioPush, TransmitsOnlyOnceTheUserPressesTalkAndOnlyToThePushServer) {
    FarEnd server;
    const PushParams push{.remoteAddr = "127.0.0.1",
                          .remotePort = std::to_string(server.destination().port),
                          .mode = "send",
                          .codec = "PCMU",
                          .codecSize = "20"};
    // Serves both halves of the test: the server must hear nothing before the key is pressed, and
    // the caller must not hear what is meant for the server.
    const auto talk = [&] {
        EXPECT_EQ(shown(), PROMPT_WHEN_YOU_ARE_READY_TO_SPEAK_PRESS_TALK);
        EXPECT_EQ(server.listen(), FarEnd::NOTHING);
        press(FIRST_KEY);
        say(440, 60);
        EXPECT_TRUE(server.comesToHear(FarEnd::SOUND));
        EXPECT_EQ(m_caller.listen(), FarEnd::NOTHING);
    };
    give(START_AUDIO_PUSH, push);
    EXPECT_EQ(shown(), PROMPT_TURN_ON_SPEAKER_OR_HEADSET_OR_LIFT_HANDSET);
    liftHandset(true);
    talk();
    liftHandset(false);
    EXPECT_FALSE(CAudioPush::hasBegun());
    // The handset was lifted for the push and not for a call, so the server is told nothing.
    EXPECT_EQ(hookEvents(), "");

    liftHandset(true);
    connect(m_caller.destination());
    give(START_AUDIO_PUSH, push);
    EXPECT_EQ(shown(), PROMPT_WOULD_YOU_LIKE_TO_SEND_A_VOICE_ALERT);
    // During a call the user is first asked whether to send at all. This key agrees, and talk()
    // then presses the same key again to speak.
    press(FIRST_KEY);
    talk();
    press(LAST_KEY);
    EXPECT_TRUE(m_caller.comesToHear(FarEnd::SOUND));
    EXPECT_EQ(server.listen(), FarEnd::NOTHING);
}

TEST_F(AudioPush, HandsALongEncryptedCallBackAfterTransmitting) {
    const MediaKey key{{SUITE_AES, 0, SRTP_KEY_LENGTH, {1, 2, 3}}};
    m_caller.protection.emplace(key.crypto);
    const auto isUnderstood = [&] {
        // Fifteen packets of 20 ms fill the 0.3 seconds. The square wave decodes to samples near
        // 7900, whose part at 1 kHz is above 8000. Wrongly decrypted packets would give noise
        // without that peak, or samples louder than 14000.
        const Sound heard =
            hear("handset", 0.3, [&] { m_caller.speak(SocketAddress::ofIPv4(ownAddress(), CALL_PORT), 15); });
        return peakAt(heard, 1000) > 8000 && loudestSample(heard) < 14000;
    };
    liftHandset(true);
    connect(m_caller.destination(), key);
    // Each leap stays below half of the 16-bit range, so it is read as a step forward. The five
    // together make 150000, so the sequence wraps twice. Decryption depends on the number of
    // wraps, which the phone must still know when the push hands the call back.
    for (int leaps = 0; leaps < 5; ++leaps, m_caller.skip(30000))
        ASSERT_TRUE(soon(isUnderstood));

    give(START_AUDIO_PUSH, {.remoteAddr = ipv4Text(ownAddress()),
                            .remotePort = "24002",
                            .mode = "send",
                            .codec = "PCMU",
                            .codecSize = "20"});
    press(FIRST_KEY);
    // The call must be silent during the push, so no packet at all may arrive here.
    EXPECT_EQ(m_caller.listen(), FarEnd::NOTHING);
    press(LAST_KEY);
    EXPECT_TRUE(soon(isUnderstood));
}

TEST(PushParameters, AreRefusedOrPutRight) {
    const PushParams good{
        .localPort = "10000", .codec = "PCMA", .codecSize = "20", .alertTimes = "5", .timerValue = "40"};
    const ValidatedPush push = validatePushParams(good).value();
    // Values that are too large are reduced instead of refused: 5 alerts become 3, and a timer of
    // 40 becomes 20 seconds.
    EXPECT_EQ(std::tuple(push.format.id, push.alertTimes, push.maxSilence), std::tuple(1003u, 3, 20s));

    // Ports just below and well above the range, a port with trailing text, an unknown codec and
    // unsupported packet sizes are refused. So is sending when no remote address is given.
    const std::pair<std::string PushParams::*, const char*> faults[] = {
        {&PushParams::localPort, "9999"}, {&PushParams::localPort, "70000"}, {&PushParams::localPort, "10000x"},
        {&PushParams::codec, "G729"},     {&PushParams::codecSize, "65"},    {&PushParams::codecSize, "25"},
        {&PushParams::mode, "send"}};
    for (const auto& [field, value] : faults) {
        // Each fault goes into a fresh copy of the good parameters, so it alone can be the cause
        // of the refusal.
        PushParams bad = good;
        bad.*field = value;
        EXPECT_FALSE(validatePushParams(bad)) << value;
    }
}

}  // namespace
