/*
 * Runs the audio task as a call would, with hook and button events from one side and RTP from a
 * simulated far end on the other. The tests send messages with notify(), open and close the media
 * path with connect() and give(), and then look at lights, sound and crypto contexts. Path, mute
 * and hook state carry over from one message to the next, so the steps within a test cannot be
 * reordered.
 */
#include "core/debug/dumper.h"
#include "core/messages/to/qos.h"
#include "core/process/fileStore.h"
#include "manager/audio/audio/greeting/greetingRecorder.h"
#include "manager/audio/audio/session/srtpSem.h"
#include "manager/audio/audio/tones/callRecordingTone.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/encryption/cryptoContexts.h"
#include "platform/board/board.h"
#include "tests/manager/audio/audioTasks.h"

namespace {

struct CallAudio : AudioTasks {
    // Each call also checks that the three lights agree with the audio state, so every comparison
    // of states covers them too. The names stand in the order of the operational mode's values.
    static std::string state() {
        constexpr int SPEAKER_LIGHT = 18, HEADSET_LIGHT = 19, MUTE_LIGHT = 21;
        EXPECT_EQ(GetLedPattern(SPEAKER_LIGHT), audioIsSpeakerOn());
        EXPECT_EQ(GetLedPattern(HEADSET_LIGHT), audioIsHeadsetOn());
        EXPECT_EQ(GetLedPattern(MUTE_LIGHT), audioIsMuteOn());
        constexpr const char* NAMES[] = {"handset", "headset", "speaker", "idle"};
        return NAMES[static_cast<int>(audioAdaptor().GetAudioOperationalMode())] +
               std::string(audioIsMuteOn() ? " muted" : "");
    }

    // Key and salt are filled with one value, so a test can recognise by a single octet which key
    // is in use.
    static MediaKey srtpKey(uint8_t fill) {
        MediaKey key{{SUITE_SRTP_80, 0, SRTP_KEY_LENGTH, {}, SRTP_SALT_LENGTH}};
        key.crypto.key.fill(fill);
        key.crypto.salt.fill(fill);
        return key;
    }

    // The caller must hold the lock for as long as it uses the pointer. With {} as argument the
    // lock is a temporary that lasts to the end of the full expression, which is enough to read a
    // field in the same statement.
    const CryptoContext* sendingContext(const CryptoContextLock& lock) const {
        return crypto_context_find_by_ip_port(lock, INADDR_LOOPBACK, m_farEnd.destination().port);
    }

    FarEnd m_farEnd;
    const SocketAddress m_phone = SocketAddress::ofIPv4(ownAddress(), CALL_PORT);
};

TEST_F(CallAudio, FollowsHookAndButtonsAndKeepsAMuteOnlyAtTheSameMicrophone) {
    setSetting<eDATA_OPTAUDIOPATH>(1);
    // A step without hook events expects that none were reported since the step before.
    const struct {
        MessageKind<> event;
        const char* state;
        const char* hookEvents = "";
    } steps[] = {
        {MUTE_BUTTON, "idle"},
        {HANDSET_LIFTED, "handset", "off"},
        {MUTE_BUTTON, "handset muted"},
        {SPEAKER_ON, "handset muted"},
        {SPEAKER_BUTTON, "speaker"},
        {MUTE_BUTTON, "speaker muted"},
        {DISCONNECT, "speaker muted"},  // the handset is still off hook
        {HANDSET_REPLACED, "speaker muted"},
        {HEADSET_BUTTON, "headset"},
        {DISCONNECT, "headset"},
        {MUTE_BUTTON, "headset muted"},
        {HEADSET_BUTTON, "idle", "on"},
        {PREFERRED_PATH_ON, "speaker", "off"},
        {DISCONNECT, "idle", "on"},
    };
    // A mute ends when the microphone changes, as from the muted handset to the speaker, but
    // outlasts DISCONNECT. Hook events come only when the phone as a whole goes off or on hook,
    // not when it changes between handset, speaker and headset.
    for (const auto& step : steps) {
        notify(step.event);
        EXPECT_EQ(state(), step.state) << "step " << &step - steps;
        EXPECT_EQ(hookEvents(), step.hookEvents) << "step " << &step - steps;
    }
}

TEST_F(CallAudio, ObeysWhatServerAndAdministratorAllow) {
    m_calls.active = true;
    notify(HANDSET_LIFTED);
    notify(MUTE_BY_SERVER);
    // Unlike the user's own mute, the server's must survive the move to another microphone.
    notify(HEADSET_ON);
    EXPECT_EQ(state(), "headset muted");
    notify(HANDSET_REPLACED);

    constexpr int ONE_WAY_SPEAKER = 1, NO_SPEAKER = 2;
    setSetting<eDATA_GENERICOPTIONS>(NO_SPEAKER);
    notify(SPEAKER_BUTTON);
    EXPECT_FALSE(audioIsSpeakerOn());
    setSetting<eDATA_GENERICOPTIONS>(ONE_WAY_SPEAKER);
    notify(SPEAKER_BUTTON);
    notify(MUTE_BUTTON);
    EXPECT_EQ(state(), "speaker muted");
    setSetting<eDATA_GENERICOPTIONS>(0);
}

// The phone is in this state while it searches for its server.
TEST_F(CallAudio, HearsWhoHangsUpButNobodyElseWhileTheHookIsNotTheCalls) {
    notify(HANDSET_LIFTED);
    notify(SPEAKER_BUTTON);
    CUIMgr::getInstance()->hookBelongsToCalls = false;
    notify(HANDSET_REPLACED);
    EXPECT_EQ(state(), "speaker");
    // The first press hangs up. The second would normally switch the speaker on again, but must do
    // nothing while the hook is not the calls'.
    for (const auto button : {SPEAKER_BUTTON, SPEAKER_BUTTON}) {
        notify(button);
        EXPECT_EQ(state(), "idle");
    }
}

TEST_F(CallAudio, HasSpeechAfterAChannelWithoutAnAddressAndAfterDamagedPackets) {
    notify(HANDSET_LIFTED);
    connect({"", 0xFFFF}, srtpKey(1));
    EXPECT_FALSE(audioIsStarted());
    give(MEDIA_PATH, false);

    connect(m_farEnd.destination());
    // The octet 0x80 makes these look like RTP version 2. Lengths 0 and 5 are too short for a
    // header, 12 is a header without speech, and the others are far longer than a 20 ms packet.
    // The real speech sent next must still be heard.
    for (const size_t length : {0, 5, 12, 1001, 1400, 9000})
        m_farEnd.send(std::vector<uint8_t>(length, 0x80), m_phone);
    EXPECT_TRUE(
        soon([&] { return peakAt(hear("handset", 0.4, [&] { m_farEnd.speak(m_phone, 20); }), 1000) > AUDIBLE; }));
    say(440, 30);
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SOUND));
    notify(MUTE_BUTTON);
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SILENCE));
}

TEST_F(CallAudio, EndsItsCryptoContextsItselfUnlessTheQosTaskHearsOfTheEnd) {
    // The letter K would show up as readable text if the dump contained the key, which the search
    // for KKKK relies on.
    connect(m_farEnd.destination(), srtpKey('K'));
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SOUND)) << "silence, once encrypted, is noise";
    ASSERT_EQ(CDumper::dumpAll(), 0);
    const std::string dump = readWholeFile("/tmp/logs/", "53x1_dump", true).value_or("");
    EXPECT_TRUE(dump.find("encryptParams.key = ******") != std::string::npos && dump.find("KKKK") == std::string::npos);

    // The path is not closed in between, so this tests a change of keys within a stream.
    connect(m_farEnd.destination(), srtpKey(2));
    EXPECT_EQ(sendingContext({})->stream.masterKey.front(), 2) << "new keys for the running stream";
    give(MEDIA_PATH, false);
    EXPECT_EQ(sendingContext({}), nullptr);

    // Once the QOS task has a queue, it is told of start and end, and the audio task leaves the
    // contexts for it to delete.
    const int qos = msgQCreate(2);
    setTaskMsgQId(TASK_QOS, qos);
    connect(m_farEnd.destination(), srtpKey(3));
    give(MEDIA_PATH, false);
    // The queue is withdrawn before it is deleted, so that no later message is sent to it.
    setTaskMsgQId(TASK_QOS, 0);
    EXPECT_EQ(TaskMessage::receive(qos, NO_WAIT)->get(MEDIA_STREAM_STARTED)->localPort, CALL_PORT);
    EXPECT_TRUE(TaskMessage::receive(qos, NO_WAIT)->is(MEDIA_STREAM_STOPPED));
    EXPECT_NE(sendingContext({}), nullptr);
    // The semaphore is still taken, because the QOS task would give it back when done with the
    // contexts. The test does so in its place, or the next secured stream would find it taken.
    EXPECT_NE(semTake(srtpSem(), NO_WAIT), 0);
    semGive(srtpSem());
    msgQDelete(qos);
}

TEST_F(CallAudio, PlaysTheTonesOfACall) {
    notify(HEADSET_ON);
    connect(m_farEnd.destination());
    for (const auto& [key, name] : {std::pair{0, "0"}, {5, "5"}, {11, "#"}}) {
        EXPECT_EQ(keysIn(hearAllOf("headset", 0.2, [key = key] { give(KEY_TONE, key); })), name);
        give(KEY_TONE, std::nullopt);
        // The old tone must have died away, or it would be mixed into what is heard of the next.
        EXPECT_TRUE(soon([] { return !sounds("headset"); }));
    }
    EXPECT_GT(peakAt(hearAllOf("headset", 0.3, [] { notify(PLAY_ZIP_TONE); }), 1200), AUDIBLE);
    EXPECT_TRUE(soon([] { return !sounds("headset"); }));

    // The interval is counted in CALL_SECOND messages, not by a clock: the first one after
    // TALK_BEGAN stays quiet and the second brings the 1400 Hz tone.
    setSetting<eDATA_RECORDINGTONE_INTERVAL>(2);
    CCallRecordingTone::getInstance().setMode(true);
    notify(TALK_BEGAN);
    const auto second = [] { notify(CALL_SECOND); };
    EXPECT_LT(loudestSample(hearAllOf("headset", 0.3, second)), AUDIBLE);
    EXPECT_GT(peakAt(hearAllOf("headset", 0.3, second), 1400), AUDIBLE);
}

TEST_F(CallAudio, SignalsToAWirelessHeadset) {
    constexpr int WITH_RING = 1, WITHOUT_RING = 2;
    constexpr int PILOT = 1805, RING = 852, ACTIVE = 697, INACTIVE = 770;
    const auto signals = [](int mode, MessageKind<> event, int hertz) {
        CHeadsetBiDir::getInstance().SetHeadsetBidDirMode(mode);
        const Sound heard = hearAllOf("headset", 0.4, [event] { notify(event); });
        // A signal counts only if the pilot tone sounds together with the tone for the event.
        return peakAt(heard, hertz) > 4000 && peakAt(heard, PILOT) > 4000;
    };
    EXPECT_TRUE(signals(WITH_RING, RING_WIRELESS_HEADSET, RING));
    EXPECT_FALSE(signals(WITHOUT_RING, RING_WIRELESS_HEADSET, RING));
    // The same button switches the headset on and then off, so these two lines depend on their
    // order.
    EXPECT_TRUE(signals(WITHOUT_RING, HEADSET_BUTTON, ACTIVE));
    EXPECT_TRUE(signals(WITHOUT_RING, HEADSET_BUTTON, INACTIVE));
}

TEST_F(CallAudio, RecordsAGreetingAndPlaysItToTheAgentAndIntoHisCall) {
    const std::string path = "/VelorDir/customerdata/CCtemp/hello.wav";
    audioAdaptor().HeadsetActiveByDefault();
    say(700, 60);
    ASSERT_TRUE(Alsa_Record(2, path, 1s));
    // A second recording is refused while the first is running.
    EXPECT_FALSE(Alsa_Record(2, path, 1s));
    ASSERT_TRUE(soon([] { return !isAlsaActive(AlsaStream::capture); }));
    // One second must give exactly as many samples as the sampling rate.
    EXPECT_EQ(loadSound(path).value().size(), size_t{DSP_RATE});
    // Ends the 700 Hz at the microphone, so that what is heard later can only come from the file.
    say(0, 0.01);
    notify(HEADSET_ON);
    EXPECT_GT(peakAt(hearAllOf("headset", 2, [&] { Alsa_Play(2, path); }), 700), AUDIBLE);
    ASSERT_TRUE(soon([] { return !isGreetingPlaying() && !serveSoundCommand({"spoken"})->content.empty(); }));
    EXPECT_EQ(state(), "headset") << "he wears it all day";

    connect(m_farEnd.destination());
    // The same request starts a greeting and stops one that is playing, hence the alternating
    // results.
    EXPECT_EQ(eptPlayGtg(path), GreetingRequest::started);
    EXPECT_EQ(eptPlayGtg(path), GreetingRequest::stopped);
    EXPECT_EQ(eptPlayGtg(path), GreetingRequest::started);
    cancelGreeting();
    m_calls.active = false;
    ASSERT_TRUE(Alsa_Play(2, path));
    EXPECT_EQ(greetCaller(path), GreetingRequest::started) << "though he has just been listening to it";
    // The greeting is one second long, so had it not waited for the call to become active, it
    // would be over by now and the far end would hear nothing.
    taskDelay(1s);
    m_calls.active = true;
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SOUND));
    // Each attempt takes one message from the queue, so others ahead of the expected one are
    // discarded.
    EXPECT_TRUE(soon([] {
        const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PHONE), NO_WAIT);
        return message && message->is(GREETING_PLAYED);
    }));
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SILENCE));
    say(440, 30);
    EXPECT_TRUE(m_farEnd.comesToHear(FarEnd::SOUND)) << "the microphone is back";

    m_calls.active = false;
    EXPECT_EQ(eptPlayGtg(path), GreetingRequest::started);
    // The request must have been dealt with before the queue is searched, or the absence of
    // GREETING_PLAYED would prove nothing.
    waitForQueuedMessages(TASK_ALSA);
    while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PHONE), NO_WAIT))
        EXPECT_FALSE(message->is(GREETING_PLAYED)) << "to nobody";
}

}  // namespace
