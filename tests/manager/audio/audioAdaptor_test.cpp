// Tests the sound that results from the adaptor's requests, in simulated time.
#include "manager/audio/audioAdaptor.h"

#include <fstream>

#include "manager/audio/adaptor/audioEnvironment.h"
#include "manager/audio/adaptor/blockParameters.h"
#include "manager/audio/audioControlDelegate.h"
#include "platform/dsp/engine/dsp.h"
#include "tests/manager/audio/tunedPhone.h"
#include "tests/platform/dsp/testSound.h"
#include "tests/support/soon.h"

namespace {

using enum AudioDevice;
// The two voices differ in pitch, so a peak at one of them tells whose voice is heard. The nominal
// steps are those at which a voice of 8000 is played at 8000.
constexpr int NEAR_VOICE = 500, FAR_VOICE = 2500, NOMINAL_EARPIECE = 3, NOMINAL_SPEAKER = 8;

// The far end of a call, and audio control's interface to its packets.
struct FarEnd : AudioControlDelegate {
    // Keeps what the adaptor sends, and listen() takes it out again frame by frame as the sound at
    // the far end.
    void audioRtpCallbackToNetwork(OctetView packet) override { receiver.put(packet, {}); }
    int volumeStep(AudioDevice device) override { return device == speaker ? NOMINAL_SPEAKER : NOMINAL_EARPIECE; }
    int handsetEqualize() override { return equalisation; }

    VoicePacketizer sender;
    VoiceReceiver receiver;
    int equalisation = 0;
};

// The order is that of the sounds in Heard and of the peaks given to expectOnly(), so {0, 0, 2900,
// 0} means the speaker alone.
enum Place { HANDSET, HEADSET, SPEAKER, FAR_END };
using Heard = std::array<Sound, 4>;

// Plays both ends of a call by hand. Tests make requests of the adaptor, let time pass with
// listen() and measure what came out at the four places.
class Adaptor : public TunedPhone {
protected:
    Adaptor() {
        Dsp::instance().useSimulatedTime(true);
        // The adaptor asks this delegate for volume steps and equalisation, so it is bound before
        // the adaptor is set up.
        audioControlDelegate.bind(&farEnd);
        farEnd.sender.use(CodecKind::named("pcmu/8000"), 0, 20ms);
        farEnd.receiver.use(CodecKind::named("pcmu/8000"), 0);
        setSetting<eDATA_IPADD>(INADDR_LOOPBACK);
        EXPECT_TRUE(adaptor.Initialize() && adaptor.SetAudioEnvironment(0) && adaptor.InitializeAudioResources());
        adaptor.SetHandsetEqualize();
    }
    ~Adaptor() override {
        // Resources go first, while the delegate can still be called. The delegate is unbound
        // before farEnd is destroyed, so no pointer to it remains.
        adaptor.ReleaseAudioResources();
        audioControlDelegate.bind(nullptr);
        Dsp::instance().useSimulatedTime(false);
    }

    void call(AudioDevice device) {
        adaptor.SetAudioOperationalMode(device);
        // The fixture opens nothing at this address. Packets pass through SendPacketToDsp() and
        // the delegate instead.
        ASSERT_TRUE(adaptor.StartAudioSession({.remoteAddress = "127.0.0.1", .remotePort = 9}));
    }

    Heard listen(double seconds, SoundView near = {}, SoundView far = {}) {
        Heard heard;
        // A frame lasts 10 ms, so 0.3 seconds make 30 frames. For each one the far voice goes in
        // as a packet before the DSP runs, and what the DSP has sent is collected after it.
        for (size_t frame = 0; frame < static_cast<size_t>(seconds * 100); ++frame) {
            adaptor.SendPacketToDsp(farEnd.sender.take(frameOf(far, frame)), {});
            const Transducers out = Dsp::instance().processFrame(frameOf(near, frame));
            append(heard[HANDSET], out.handset);
            append(heard[HEADSET], out.headset);
            append(heard[SPEAKER], out.speaker);
            append(heard[FAR_END], farEnd.receiver.next({}));
        }
        return heard;
    }
    // Lets both sides talk, after earlier sound has faded.
    Heard talk() {
        listen(0.2);
        return listen(0.3, sine(NEAR_VOICE, 1), sine(FAR_VOICE, 1));
    }

    static void expectOnly(const Heard& heard, int hertz, std::array<int, 4> peaks) {
        // The tolerance is 100 plus 8 percent: 8000 may be off by 740, while a place expected to
        // be silent may show 100 at most. Sound at other pitches is not looked at.
        for (size_t place = 0; place < peaks.size(); ++place)
            EXPECT_NEAR(peakAt(heard[place], hertz), peaks[place], 100 + 0.08 * peaks[place])
                << hertz << " Hz at place " << place;
    }
    static bool isAmplifierOn() { return dvf99_snd_ctl_read(SPEAKER_AMPLIFIER) == "1"; }
    static std::optional<uint32_t> stored(UnitParameter parameter) { return p_duasync_UnitGetReq(UT_WBHF, parameter); }
    void retune(const std::string& device, const std::string& parts) {
        // The patch brings the new tuning, and the adaptor is then initialized again to take it
        // up.
        ASSERT_TRUE(patch("patch" + std::to_string(downloads), tuningOf(device, parts)) &&
                    adaptor.InitializeAudioResources());
    }

    IAudioAdaptor& adaptor = audioAdaptor();
    FarEnd farEnd;
};

TEST_F(Adaptor, TheVoiceGoesToOneTransducerWhoseMicrophoneIsLiveUnlessMuted) {
    call(handset);
    // With none, the three factors are all 0, so the far voice must be heard nowhere, and the far
    // end must not hear the near voice either.
    for (const AudioDevice device : {handset, headset, speaker, none}) {
        adaptor.SetAudioOperationalMode(device);
        expectOnly(talk(), FAR_VOICE,
                   {8000 * (device == handset), 8000 * (device == headset), 8000 * (device == speaker), 0});
        EXPECT_EQ(peakAt(listen(1, sine(NEAR_VOICE, 1))[FAR_END], NEAR_VOICE) > 4000, device != none);
    }
    // Muting comes before the change of mode, so this also shows that a new mode does not open the
    // microphone. The empty braces stand for four zeros.
    adaptor.SetMute(true);
    adaptor.SetAudioOperationalMode(handset);
    expectOnly(talk(), NEAR_VOICE, {});
    adaptor.SetMute(false);
    expectOnly(talk(), NEAR_VOICE, {0, 0, 0, 8000});
}

TEST_F(Adaptor, EachSoundHasItsPlacePitchAndLevel) {
    const Sound wave = sine(1000, 0.04);
    const struct {
        // The request runs when its row is reached, not when the table is built, because the
        // sounds must follow one another.
        std::function<bool()> request;
        int hertz;
        std::array<int, 4> peaks;
    } CASES[] = {
        {[&] { return adaptor.PlayFeedbackTone(FeedbackTone::error); }, 1200, {0, 0, 2900, 0}},
        {[&] { return adaptor.PlayFeedbackTone(FeedbackTone::confirmation); }, 1600, {0, 0, 2900, 0}},
        {[&] { return adaptor.PlayFeedbackTone(FeedbackTone::keyClick); }, 900, {0, 0, 2850, 0}},
        {[&] { return adaptor.PlayOnCallTone(OnCallTone::zip); }, 1200, {4096, 0, 0, 4096}},
        {[&] { return adaptor.PlayOnCallTone(OnCallTone::recording); }, 1400, {4096, 0, 0, 4096}},
        {[&] { return adaptor.PlayDTMF(3); }, 697, {2048, 0, 0, 0}},
        {[&] { return adaptor.PlayAlertAdvanced(90, false); }, 750, {0, 0, 7900, 0}},
        {[&] { return adaptor.ConfigureWaveToneResources() && adaptor.WritePcm(PcmDevice::waveRinger, wave); },
         1000,
         {0, 0, 1594, 0}},
        {[&] { return adaptor.Greet_Config() && adaptor.WritePcm(PcmDevice::greeting, wave); },
         1000,
         {8000, 0, 0, 8000}},
    };
    call(handset);
    // With the microphone shut, whatever reaches the far end comes from the sound itself. The
    // on-call tones and the greeting get there in spite of muting.
    adaptor.SetMute(true);
    for (const auto& row : CASES) {
        ASSERT_TRUE(row.request());
        expectOnly(listen(1), row.hertz, row.peaks);
    }
    adaptor.ReleaseWaveToneResources();
    adaptor.FreeGreetingResources();
    // Releasing the greeting must leave the microphone muted as it was before.
    expectOnly(talk(), NEAR_VOICE, {});
}

TEST_F(Adaptor, AGreetingTakesTheMicrophonesPlaceAndGivesItBack) {
    adaptor.SetAudioEnvironment(2);  // halves the level of the sent audio
    // The environment is set first and then taken up by this second initialization.
    adaptor.InitializeAudioResources();
    call(headset);
    ASSERT_TRUE(adaptor.Greet_Config());
    // While the greeting holds the place of the microphone, unmuting does not bring the microphone
    // back.
    adaptor.SetMute(false);
    expectOnly(talk(), NEAR_VOICE, {});
    ASSERT_TRUE(adaptor.FreeGreetingResources());
    // The microphone returns without another SetMute(), since the unmuting during the greeting was
    // remembered. Its peak is 4000, half of the usual 8000, because of the environment.
    expectOnly(talk(), NEAR_VOICE, {0, 0, 0, 4000});
}

TEST_F(Adaptor, KeysSoundAsADetectorKnowsThem) {
    EXPECT_FALSE(adaptor.PlayDTMF(2)) << "there is no transducer";
    adaptor.SetAudioOperationalMode(handset);
    std::string keys;
    for (int index = 1; index <= 14; ++index) {
        // Index 2 is the key 0, index 11 is 9, and 12 and 13 are the star and the hash. Indices 1
        // and 14 lie just outside, so they are refused and add nothing to the keys.
        EXPECT_EQ(adaptor.PlayDTMF(index), index > 1 && index < 14);
        keys += keysIn(listen(0.1)[HANDSET]);
        adaptor.StopDTMF();
    }
    EXPECT_EQ(keys, "0123456789*#");
    EXPECT_EQ(loudestSample(listen(0.1)[HANDSET]), 0);
}

TEST_F(Adaptor, AWirelessHeadsetGetsItsTonesWhereverTheVoiceIs) {
    call(handset);
    for (const auto& [tone, hertz] :
         {std::pair{HeadsetTone::ring, 852}, {HeadsetTone::active, 697}, {HeadsetTone::inactive, 941}}) {
        ASSERT_TRUE(adaptor.SendToneToHeadset(tone));
        const Heard heard = listen(0.4);
        // Each signal is a pair of tones: its own pitch together with 1805 Hz, both in the headset
        // alone although the call is on the handset.
        expectOnly(heard, hertz, {0, 4125, 0, 0});
        expectOnly(heard, 1805, {0, 4125, 0, 0});
    }
}

TEST_F(Adaptor, ARingGoesOnThroughClicksAndModesUntilItIsStopped) {
    ASSERT_TRUE(adaptor.PlayAlertAdvanced(58, true));
    adaptor.PlayFeedbackTone(FeedbackTone::keyClick);
    // A second ring is accepted while the first one sounds, but the first goes on.
    EXPECT_TRUE(adaptor.PlayAlertAdvanced(83, true)) << "and changes nothing";
    adaptor.SetAudioOperationalMode(headset);
    listen(5.2);
    adaptor.SetRingerVolume(4);
    // Volume step 4 halves the ring from 7900 to 3950, which also shows that it has outlasted the
    // click, the second request and the change of mode.
    EXPECT_NEAR(loudestSample(listen(0.5)[SPEAKER]), 7900 / 2, 100);
    adaptor.StopAlert();
    EXPECT_EQ(loudestSample(listen(0.5)[SPEAKER]), 0);
    EXPECT_FALSE(isAmplifierOn() || adaptor.IsRingingContinuously());
}

TEST_F(Adaptor, TheEndOfOneToneNeverSilencesTheNext) {
    // Repeated because the end of the click may meet the start of the next tone in a different
    // order from one round to another.
    for (int round = 0; round < 50; ++round) {
        adaptor.PlayFeedbackTone(FeedbackTone::keyClick);
        listen(0.03);
        adaptor.PlayFeedbackTone(FeedbackTone::error);
        // Stops ringing just after the error tone has begun. The tone must still sound in the last
        // 50 ms of the 200 ms heard.
        adaptor.StopAlert();
        ASSERT_GT(loudestSample(after(0.15, listen(0.2)[SPEAKER])), 2000);
    }
    listen(0.1);
    // Polls, because the amplifier may be switched off a little later than the sound ends.
    EXPECT_TRUE(soon([] { return !isAmplifierOn(); }));
}

TEST_F(Adaptor, VolumeFollowsItsStepsAndAPatchOfThem) {
    // Gives the level as a factor of the one at the nominal step, where the peak is 8000.
    const auto levelAt = [&](AudioDevice device, int step) {
        adaptor.SetAudioOperationalMode(device);
        adaptor.SetActiveVolume(step);
        return peakAt(talk()[device == handset ? HANDSET : SPEAKER], FAR_VOICE) / 8000;
    };
    call(handset);
    // Three steps double the level on the earpiece, which is 2 dB a step. On the speaker it takes
    // four steps to halve it, or 1.5 dB a step.
    EXPECT_NEAR(levelAt(handset, NOMINAL_EARPIECE + 3), 2, 0.1);
    EXPECT_NEAR(levelAt(speaker, NOMINAL_SPEAKER - 4), 0.5, 0.03);
    // A step beyond the scale is limited to the loudest. The factor 3.35 is 10.5 dB, or seven
    // speaker steps above the nominal one.
    EXPECT_NEAR(levelAt(speaker, 99), 3.35, 0.2);

    retune("wired_handset", "<WBHF><Profile name='standard'><V2 inst='3'><VOL>" + stepsOf({0x200, 0x400}) +
                                "</VOL></V2></Profile></WBHF>");
    // The table starts at step 0 and 2048 stands for a factor of 1, so step 1 reads 0x400, which
    // is 1024, and gives 0.5.
    EXPECT_NEAR(levelAt(handset, 1), 0.5, 0.03);
    EXPECT_NEAR(levelAt(handset, 2), 0x500 / 2048.0, 0.03) << "a missing step has its default";
    farEnd.equalisation = 2;
    // Asks the delegate for its equalisation again, which now selects a profile that the patch has
    // not touched.
    adaptor.SetHandsetEqualize();
    EXPECT_NEAR(levelAt(handset, 3), 1.44, 0.05) << "another profile has its own steps";
    retune("handsfree", "<WBHF><Profile name='K264'><ADD inst='D'><VOL0>" + stepsOf({0x200, 0x400}) +
                            "</VOL0></ADD></Profile></WBHF>");
    // Step 2 is missing from this table too, but here a missing step is silent instead of having a
    // default.
    EXPECT_NEAR(levelAt(speaker, 2), 0, 0.01);
}

TEST_F(Adaptor, TuningThatIsNotHeardStillReachesTheHardware) {
    using enum BlockType;
    // Four different values, one for each dynamic range, so the value found later tells which
    // entry was chosen.
    const std::string range = stepsOf({10, 11, 12, 13});
    retune("wired_headset",
           "<WBHF><AG3 inst='a'/><AG3 inst='b'/><AG3 inst='c'/><AG3 inst='d'><VL_MIN>" + range +
               "</VL_MIN></AG3>"
               "<FIR inst='a' BW='WB'><MSCL_O>-2</MSCL_O><Coef_ptr>1 2</Coef_ptr></FIR>"
               "<Profile name='standard'><ADD><VOL0>" +
               range +
               "</VOL0></ADD><EAC><DENS_NL_att_buf>5 6</DENS_NL_att_buf></EAC></Profile></WBHF>"
               "<AFE><Profile><AFESIGC inst='2'>65</AFESIGC><AFEOUTGC inst='7'>1</AFEOUTGC></Profile></AFE>");
    adaptor.SetSidetoneGain(headset, 1);
    // Setting 299 means range 3 and gain 2, as the test of AudioEnvironment below shows. Range 3
    // picks the last of the four values, the 13 expected below.
    adaptor.SetAudioEnvironment(299);
    adaptor.InitializeAudioResources();
    adaptor.SetAGC(headset, true);
    adaptor.SetBandMode(true);
    adaptor.SetAudioOperationalMode(headset);

    EXPECT_EQ(stored(minGainOf(7)), 13u);
    // The sidetone gain of 1 picks the second value of the range.
    EXPECT_EQ(stored(secondInputOf(15)), 11u);
    // Words lie 4 bytes apart, so the second value of "5 6" is found 4 bytes after the first.
    EXPECT_EQ(stored({elementOf(EAC, 0), 0x6278 + 4}), 6u);
    // The -2 of the tuning file is stored as a 32-bit two's complement.
    EXPECT_EQ(stored({elementOf(FIR, 2), 0x9026}), 0xFFFFFFFE);
    EXPECT_EQ(stored(switchOf(FIR, 2)), BLOCK_ON);
    EXPECT_EQ(p_duasync_ReadMemoryReq(p_duasync_AddressReq({elementOf(FIR, 2), 0x6020})),
              (std::vector<uint32_t>{1, 2}));
    EXPECT_EQ(std::ifstream(phonePath("/dev/dvf9a")).seekg(21).get(), 65);
}

TEST(AudioEnvironment, CountsThroughRangesAndGains) {
    // The rows fit two layouts. Below 108 the range is number / 27 and the gain number % 3, so 107
    // gives 3 and 2. From 108 on, the rest counts gains fastest and then ranges: 112 - 108 = 4
    // gives range 1 and gain 1. Settings end at 299.
    for (const auto& [number, range, gain] :
         {std::array<size_t, 3>{26, 0, 2}, {27, 1, 0}, {107, 3, 2}, {108, 0, 0}, {112, 1, 1}, {299, 3, 2}}) {
        const auto environment = AudioEnvironment::fromSetting(static_cast<int>(number)).value();
        EXPECT_EQ(std::pair(environment.agcDynamicRange, environment.transmitGainIndex), std::pair(range, gain));
    }
    EXPECT_FALSE(AudioEnvironment::fromSetting(300) || AudioEnvironment::fromSetting(-1));
}

}  // namespace
