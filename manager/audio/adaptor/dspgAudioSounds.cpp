// The adaptor's tones, rings and PCM playback.
#include <mutex>

#include "core/log/eventLog.h"
#include "manager/audio/adaptor/dspgAudio.h"
#include "manager/audio/adaptor/toneMelodies.h"
#include "manager/audio/audioControlDelegate.h"
#include "platform/dsp/soundControl.h"

bool CDSPGAudio::play(UnitType type, Generator generator, const std::vector<Melody>& melodies, int gain) {
    const bool plays = p_duasync_PlayMelodyReq(m_units[type], generator, melodies, gain);
    if (!plays)
        logFailure("ERROR: p_duasync_PlayMelodyReq is refused for generator %d", generator);
    return plays;
}

void CDSPGAudio::openSpeakerForTones() {
    if (m_routes.isSpeakerOpenForTones())
        return;
    modeOf(AudioDevice::speaker).ApplyRingerPathParameters();
    m_routes.openSpeakerForTones();
}

// Rings, clicks and wave files share the route to the speaker, which stays open until the last of them has ended.
void CDSPGAudio::closeSpeakerIfSilent() {
    if (!m_bPlayingWaveTone && !p_duasync_IsMelodyPlaying(handsFreeUnit(), GENERATOR_RING) &&
        !p_duasync_IsMelodyPlaying(handsFreeUnit(), GENERATOR_FEEDBACK))
        m_routes.closeSpeakerForTones();
}

void CDSPGAudio::melodyEnded() {
    const std::lock_guard lock(m_AudioOutMutex);
    closeSpeakerIfSilent();
    if (!p_duasync_IsMelodyPlaying(handsFreeUnit(), GENERATOR_HEADSET))
        m_routes.closeHeadsetForTones();
}

bool CDSPGAudio::PlayFeedbackTone(FeedbackTone tone) {
    const std::lock_guard lock(m_AudioOutMutex);
    openSpeakerForTones();
    return play(UT_WBHF, GENERATOR_FEEDBACK, {feedbackMelody(tone)},
                modeOf(AudioDevice::speaker).tones().custom_tone_static);
}

bool CDSPGAudio::PlayOnCallTone(OnCallTone tone) {
    const std::lock_guard lock(m_AudioOutMutex);
    const std::vector<Melody> melodies{onCallMelody(tone)};
    openSpeakerForTones();
    return play(UT_WBHF, GENERATOR_VOICE_PATH, melodies, UNITY_GAIN) &&
           play(UT_VOIP, GENERATOR_VOICE_PATH, melodies, UNITY_GAIN);
}

bool CDSPGAudio::PlayDTMF(int digitIndex) {
    const std::lock_guard lock(m_AudioOutMutex);
    const Mode* mode = activeMode();
    if (!mode) {
        logFailure("CDSPGAudio::PlayDTMF(): active audio mode is not set");
        return false;
    }
    const auto melodies = dtmfMelodies(digitIndex, mode->tones().dtmfFeedbackOffset);
    return !melodies.empty() && play(UT_WBHF, GENERATOR_VOICE_PATH, melodies, UNITY_GAIN);
}

bool CDSPGAudio::StopDTMF() {
    const std::lock_guard lock(m_AudioOutMutex);
    return p_duasync_StopMelody(handsFreeUnit(), GENERATOR_VOICE_PATH);
}

bool CDSPGAudio::SendToneToHeadset(HeadsetTone tone) {
    const std::lock_guard lock(m_AudioOutMutex);
    m_routes.openHeadsetForTones();
    const bool plays = play(UT_WBHF, GENERATOR_HEADSET, headsetMelodies(tone), UNITY_GAIN);
    if (!plays)
        m_routes.closeHeadsetForTones();
    return plays;
}

void CDSPGAudio::applyRingerVolume(int step) {
    modeOf(AudioDevice::speaker).SetRingerVolume(step, audioControlDelegate->isCallOffHook());
}

void CDSPGAudio::SetRingerVolume(int step) {
    const std::lock_guard lock(m_AudioOutMutex);
    applyRingerVolume(step);
}

bool CDSPGAudio::PlayAlertAdvanced(int alertType, bool continuous) {
    const std::lock_guard lock(m_AudioOutMutex);
    Melody melody = ringMelody(m_ringStyle, alertType);
    if (melody.empty())
        return false;
    if (m_ringsContinuously)
        return true;
    if (!continuous && audioControlDelegate->isWaveRingerStarted())
        return false;
    if (continuous)
        melody.push_back({Note::REPEAT});
    applyRingerVolume(audioControlDelegate->ringerVolumeStep());
    openSpeakerForTones();
    const bool plays = play(UT_WBHF, GENERATOR_RING, {melody}, modeOf(AudioDevice::speaker).tones().classicRingOffset);
    m_ringsContinuously = plays && continuous;
    return plays;
}

void CDSPGAudio::StopAlert() {
    const std::lock_guard lock(m_AudioOutMutex);
    m_ringsContinuously = false;
    p_duasync_StopMelody(handsFreeUnit(), GENERATOR_RING);
    closeSpeakerIfSilent();
}

bool CDSPGAudio::connect(UnitType pcmUnit) {
    const bool connected = p_duasync_UnitConnectReq(m_units[pcmUnit], m_stream.channel()) != NO_CONNECTION;
    if (!connected)  // either unit may be missing, although the text names only the hands-free unit ("WBHF")
        logFailure("WBHF Unit not connected to node m_SpkConnectionId[%d]", m_stream.channel());
    return connected;
}

bool CDSPGAudio::disconnect(UnitType pcmUnit) {
    const bool disconnected = p_duasync_UnitDisconnectReq(m_units[pcmUnit], m_stream.channel());
    if (!disconnected)
        logFailure("PcmUnitId p_duasync_UnitDisconnectReq Failed");
    return disconnected;
}

bool CDSPGAudio::ConfigureWaveToneResources() {
    const std::lock_guard lock(m_AudioOutMutex);
    if (!connect(UT_PCM))
        return false;
    m_bPlayingWaveTone = true;
    applyRingerVolume(audioControlDelegate->ringerVolumeStep());
    openSpeakerForTones();
    alsa_open(PcmStream::wave);
    return true;
}

bool CDSPGAudio::ReleaseWaveToneResources() {
    const std::lock_guard lock(m_AudioOutMutex);
    alsa_close(PcmStream::wave);
    m_bPlayingWaveTone = false;
    closeSpeakerIfSilent();
    return disconnect(UT_PCM);
}

bool CDSPGAudio::Greet_Config() {
    const std::lock_guard lock(m_AudioOutMutex);
    if (!connect(UT_PCM_FULL_DUPLEX))
        return false;
    set(MICROPHONE_STATE, MICROPHONE_MUTED);
    set(TRANSMIT_GAIN, modeOf(AudioDevice::headset).tones().agentGreetingPlayRemoteOffset);
    alsa_open(PcmStream::greeting);
    return true;
}

bool CDSPGAudio::FreeGreetingResources() {
    const std::lock_guard lock(m_AudioOutMutex);
    alsa_close(PcmStream::greeting);
    if (const Mode* mode = activeMode())
        mode->RestoreTxGain();
    if (!m_bMuted && !audioControlDelegate->isMuteOn())
        set(MICROPHONE_STATE, MICROPHONE_OPEN);
    return disconnect(UT_PCM_FULL_DUPLEX);
}

bool CDSPGAudio::WritePcm(PcmDevice device, std::span<const int16_t> samples) {
    return alsa_write(device == PcmDevice::greeting ? PcmStream::greeting : PcmStream::wave, samples);
}

void CDSPGAudio::HeadsetActiveByDefault() {
    const std::lock_guard lock(m_AudioOutMutex);
    if (m_bMuted)
        return logWarning("Shouldn't activate the headset when mute is enabled");
    if (!audioControlDelegate->isStarted())
        m_band = WIDE_BAND;
    switchMode(AudioDevice::headset);
    const CTones& levels = modeOf(AudioDevice::headset).tones();
    set(RECORDING_GAIN, levels.agentGreetingRecordOffset);
    set(PLAYBACK_GAIN, levels.agentGreetingPlayLocalOffset);
    connect(UT_PCM_FULL_DUPLEX);
}

// The headset may remain the transducer in use, since agents wear it between calls, too.
bool CDSPGAudio::HeadsetInactive() {
    const std::lock_guard lock(m_AudioOutMutex);
    if (!audioControlDelegate->isStarted())
        m_band = NARROW_BAND;
    switchMode(audioControlDelegate->deviceOfCalls());
    set(RECORDING_GAIN, UNITY_GAIN);
    set(PLAYBACK_GAIN, UNITY_GAIN);
    return disconnect(UT_PCM_FULL_DUPLEX);
}

std::string CDSPGAudio::GetAlsaDevice(int index) const {
    constexpr const char* NAMES[] = {"hw:0,0", "hw:0,1", "hw:0,1"};
    if (index >= 0 && index < std::ssize(NAMES))
        return NAMES[index];
    logFailure("CDSPGAudio::GetAlsaDevice device ID is not known!");
    return "";
}
