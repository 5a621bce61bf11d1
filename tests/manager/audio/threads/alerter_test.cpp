/*
 * Drives the alerting task through its public calls and messages and judges it by what the
 * simulated speaker plays. The fixture picks a wave ring, a middle volume and an alerting system,
 * and each test then rings, previews or changes the volume. Requests are carried out by another
 * task, so results are polled with soon(), and a test waits for silence before it goes on to the
 * next sound.
 */
#include "core/messages/to/alert.h"
#include "manager/audio/audio/alert/waveRinger.h"
#include "platform/files/atomicWrite.h"
#include "tests/manager/audio/audioTasks.h"

namespace {

constexpr int CLASSIC = 3, WAVE = 9;

struct Alerter : AudioTasks {
    Alerter() {
        setSetting<eDATA_PERSONALWAV>(WAVE);
        setSetting<eDATA_RINGERVOLUME>(5);
        useAlertingSystem(3);
    }
    // alerterInit() has to follow the setting, since the limits of the ring volume depend on the
    // system chosen.
    static void useAlertingSystem(int system) {
        setSetting<eDATA_AUDASYS>(system);
        alerterInit();
    }
    static bool rings() {
        return soon([] { return sounds("speaker"); });
    }
    // The queue must be empty first; otherwise a ring still waiting in it could start after
    // silence had been found. Melodies and waves are checked separately because a pause in the
    // sound alone does not prove that either has ended.
    static bool fallsSilent() {
        return waitForQueuedMessages(TASK_ALERT) && soon([] {
                   return !audioAdaptor().IsRingingContinuously() && !isWaveRingerStarted() && !sounds("speaker");
               });
    }
};

TEST_F(Alerter, RingsInEveryKindWithMelodiesAndWaves) {
    using enum RingKind;
    for (const int tone : {CLASSIC, WAVE})
        for (const RingKind kind : {inside, outside, priority, intercom, manualSignal, ping}) {
            SCOPED_TRACE(testing::Message() << "tone " << tone << ", kind " << static_cast<int>(kind));
            // These two kinds end by themselves, so no stop is requested for them and they must
            // not count as continuous ringing.
            const bool once = kind == manualSignal || kind == ping;
            setSetting<eDATA_PERSONALWAV>(tone);
            EXPECT_TRUE(
                soon([&] { return loudestSample(hear("speaker", 0.5, [&] { alerterRingKind(kind); })) > AUDIBLE; }));
            EXPECT_EQ(audioAdaptor().IsRingingContinuously(), !once);
            if (!once)
                alerterStopRequest();
            EXPECT_TRUE(fallsSilent());
        }
}

TEST_F(Alerter, PreviewsEveryRingTone) {
    for (int tone = 1; tone <= 14; ++tone) {
        EXPECT_TRUE(soon([&] {
            return loudestSample(hear("speaker", 0.3, [&] { alerterDistinctiveRing(tone); })) > AUDIBLE;
        })) << tone;
        alerterSetFlag();
        EXPECT_TRUE(fallsSilent()) << tone;
    }
}

TEST_F(Alerter, PreviewsAlsoWhileAHeadsetWaitsForTheNextCall) {
    notify(HEADSET_ON);
    const Sound heard = hear("speaker", 1.2, [] { alerterDistinctiveRing(WAVE); });
    // Only the second half, from 0.6 s on, is judged, so a preview that starts but is soon cut off
    // fails.
    EXPECT_GT(loudestSample(SoundView(heard).last(heard.size() / 2)), AUDIBLE);
}

TEST_F(Alerter, KeepsARingWaitingWhileTheHookIsNotTheCalls) {
    CUIMgr::getInstance()->hookBelongsToCalls = false;
    alerterRingKind(RingKind::inside);
    EXPECT_FALSE(sounds("speaker"));
    // The flag must be set before the hook change, which is what makes the alerter look at the
    // waiting ring again.
    CUIMgr::getInstance()->hookBelongsToCalls = true;
    alerterHookChange(false);
    EXPECT_TRUE(rings());
}

TEST_F(Alerter, PlaysTheFileOnTheFlashOrItsOwnTuneIfThatIsCutShortAndRingsAfterAStopAtTheVeryEnd) {
    const std::string path = "/VelorStatic/Ringtones/wave/WaveRinger6.wav";
    // Waits for the ringtone to be in place first, so that the sine saved below is what replaces
    // it.
    ASSERT_TRUE(soon([&] { return loadSound(path).has_value(); }));
    setSetting<eDATA_PERSONALWAV>(14);
    saveSound(path, sine(1500, 0.03));
    // The file lasts 30 ms and the pauses run from 0 to 57 ms in steps of 3, so stops fall before,
    // close to and after its end. The ring that follows shows that none of them left the player
    // stuck.
    for (auto pause = 0ms; pause < 60ms; pause += 3ms) {
        alerterFixedPhone();
        taskDelay(pause);
        alerterSetFlag();
    }
    alerterRingKind(RingKind::inside);
    EXPECT_TRUE(comesToHear("speaker", 1500));
    alerterStopRequest();
    ASSERT_TRUE(fallsSilent());

    // Four octets are no complete wave file, so the built-in tune with its 523 Hz must be heard
    // instead of the 1500 Hz.
    atomicWrite(phonePath(path), "RIFF");
    alerterRingKind(RingKind::inside);
    EXPECT_TRUE(comesToHear("speaker", 523));
}

TEST_F(Alerter, FollowsTheVolumeKeysAsFarAsTheAlertingSystemAllows) {
    ASSERT_TRUE(soon([] { return loadSound("/VelorStatic/Ringtones/wave/WaveRingerPriority.wav").has_value(); }));
    saveSound("/VelorStatic/Ringtones/wave/WaveRingerIntercom.wav", sine(1000, 1));
    alerterRingKind(RingKind::intercom);
    ASSERT_TRUE(rings());
    const double before = peakAt(hear("speaker", 0.3), 1000);
    RingSwitch::VolumeUp();
    EXPECT_GT(peakAt(hear("speaker", 0.3), 1000), 1.1 * before);

    // Ten presses are more than the volume has steps, so the lowest one is reached and held.
    // System 1 stops at 1 and stays audible, while system 2 goes down to 0.
    for (const auto& [system, lowest] : {std::pair{1, 1}, {2, 0}}) {
        useAlertingSystem(system);
        for (int presses = 0; presses < 10; ++presses)
            RingSwitch::VolumeDown();
        EXPECT_EQ(alerterGetRingVolume(), lowest);
    }
    // At volume 0 the ring is silent but not over: one press upwards brings it back without a new
    // request.
    EXPECT_TRUE(fallsSilent());
    RingSwitch::VolumeUp();
    EXPECT_TRUE(rings());

    volumeScreenUpdate(13, true);  // a setting from a phone with 16 steps
    // The value is too high for this phone and ends at its loudest step, which is 7 for the
    // alerter and 6 on the scale of audioGetRingerVolume().
    EXPECT_EQ(std::pair(alerterGetRingVolume(), audioGetRingerVolume()), std::pair(7, 6));
}

TEST_F(Alerter, LeavesANewUserNothingOfTheLastOnesSilence) {
    // The loop ends only because the fixture's alerting system allows 0.
    while (alerterGetRingVolume() > 0)
        RingSwitch::VolumeDown();
    audioResetVolumes();
    alerterInit();  // as at the next startup
    EXPECT_EQ(alerterGetRingVolume(), alerterNominalRingVolume());
}

TEST_F(Alerter, ClicksAndComplainsUnlessTheUserHasSwitchedThatOff) {
    for (const bool on : {true, false}) {
        setSetting<eDATA_OPTCLICKS>(on);
        setSetting<eDATA_OPTERRORTONE>(on);
        for (const MessageKind<> tone : {ALERT_CLICK, ALERT_ERROR_TONE}) {
            // Clicks are short and faint, hence the lower threshold. Comparing with the switch
            // checks both cases: a sound when it is on and none when it is off.
            EXPECT_EQ(loudestSample(hearAllOf("speaker", 0.3, [tone] { notify(tone, TASK_ALERT); })) > AUDIBLE / 4, on);
            EXPECT_TRUE(fallsSilent());
        }
    }
}

}  // namespace
