// The adaptor's startup, call audio and RTP stream. Tones, rings and PCM playback are in dspgAudioSounds.cpp.
#include "manager/audio/adaptor/dspgAudio.h"

#include <mutex>

#include "core/log/eventLog.h"
#include "manager/audio/adaptor/audioReport.h"
#include "manager/audio/adaptor/boardFiles.h"
#include "manager/audio/audioControlDelegate.h"
#include "platform/lifetime/neverDestroyed.h"

IAudioAdaptor& audioAdaptor() {
    return CDSPGAudio::getInstance();
}

CDSPGAudio& CDSPGAudio::getInstance() {
    static NeverDestroyed<CDSPGAudio> adaptor;
    return *adaptor;
}

bool CDSPGAudio::Initialize() {
    InitializeCSSKernelThreads();
    if (!duasync_init()) {
        logFailure("Initialize duasync_init failed");
        return false;
    }
    const std::lock_guard lock(m_AudioOutMutex);
    for (const UnitType type : {UT_WBHF, UT_VOIP, UT_PCM, UT_PCM_FULL_DUPLEX}) {
        if (m_units[type] == NO_UNIT)
            m_units[type] = p_duasync_UnitAllocateReq(type);
        if (m_units[type] == NO_UNIT) {
            logFailure("The DSP has no free unit of type %d", type);
            return false;
        }
    }
    m_routes.initialise(handsFreeUnit());
    p_duasync_RegisterCallback([](Generator) { getInstance().melodyEnded(); });
    return true;
}

bool CDSPGAudio::SetAudioEnvironment(int index) {
    const auto environment = AudioEnvironment::fromSetting(index);
    const std::lock_guard lock(m_AudioOutMutex);
    m_environment = environment.value_or(m_environment);
    return environment.has_value();
}

bool CDSPGAudio::SetSidetoneGain(AudioDevice device, int gainIndex) {
    if (device != AudioDevice::handset && device != AudioDevice::headset)
        return false;
    const std::lock_guard lock(m_AudioOutMutex);
    modeOf(device).sidetoneIndex = gainIndex;
    return true;
}

bool CDSPGAudio::InitializeAudioResources() {
    const std::lock_guard lock(m_AudioOutMutex);
    for (Mode& mode : m_modes)
        mode.UpdateUMTs(handsFreeUnit(), m_environment.transmitGainIndex);
    if (m_stream.channel() == NO_CONNECTION)
        m_stream.attach(m_units[UT_VOIP], p_duasync_UnitConnectReq(handsFreeUnit(), NEW_CONNECTION));
    logInfo("InitializeAudioResources:: Connection with WBHF unit ConnectionID: %d", m_stream.channel());
    return m_stream.channel() != NO_CONNECTION;
}

void CDSPGAudio::ReleaseAudioResources() {
    const std::lock_guard lock(m_AudioOutMutex);
    if (m_stream.channel() != NO_CONNECTION)
        m_stream.stop();
    m_stream.attach(NO_UNIT, NO_CONNECTION);
    switchMode(AudioDevice::none);
    m_routes.closeSpeakerForTones();
    m_ringsContinuously = m_bMuted = false;
    for (int& id : m_units)
        p_duasync_UnitFreeReq(std::exchange(id, NO_UNIT));
}

CDSPGAudioModeParameters* CDSPGAudio::activeMode() {
    return m_OperationalMode == AudioDevice::none ? nullptr : &modeOf(m_OperationalMode);
}

void CDSPGAudio::switchMode(AudioDevice device) {
    m_OperationalMode = device;
    m_routes.prepareVoiceRoute(device);
    if (const Mode* mode = activeMode()) {
        mode->SetPlaybackVolume(audioControlDelegate->volumeStep(device));
        mode->ApplyStaticArrayParameters();
        mode->ApplyBandParameters(m_band);
        mode->UpdateAGCTuning(m_environment.agcDynamicRange);
        mode->ApplyAFEParameters();
    }
    m_routes.openVoiceRoute();
    if (m_routes.isSpeakerOpenForTones())
        modeOf(AudioDevice::speaker).ApplyRingerPathParameters();
}

void CDSPGAudio::SetAudioOperationalMode(AudioDevice mode) {
    const std::lock_guard lock(m_AudioOutMutex);
    switchMode(mode);
}

void CDSPGAudio::SetMute(bool muted) {
    const std::lock_guard lock(m_AudioOutMutex);
    // Unmuting without a previous mute must do nothing: it would open the microphone while a greeting is playing.
    if (std::exchange(m_bMuted, muted) || muted)
        set(MICROPHONE_STATE, muted ? MICROPHONE_MUTED : MICROPHONE_OPEN);
}

void CDSPGAudio::SetActiveVolume(int step) {
    const std::lock_guard lock(m_AudioOutMutex);
    if (const Mode* mode = activeMode())
        mode->SetPlaybackVolume(step);
}

bool CDSPGAudio::SetAGC(AudioDevice device, bool on) {
    if (device == AudioDevice::none)
        return false;
    const std::lock_guard lock(m_AudioOutMutex);
    modeOf(device).bAGCEnabled = on;
    if (device == m_OperationalMode)
        modeOf(device).UpdateAGCTuning(m_environment.agcDynamicRange);
    return true;
}

void CDSPGAudio::SetHandsetEqualize() {
    const std::lock_guard lock(m_AudioOutMutex);
    const int choice = audioControlDelegate->handsetEqualize();
    Mode& handset = modeOf(AudioDevice::handset);
    if (!handset.SelectProfile(choice == 2 ? 2 : choice == 3 ? 1 : 0))
        return;
    handset.UpdateUMTs(handsFreeUnit(), m_environment.transmitGainIndex);
    handset.ApplyIOConfigParameters();
}

bool CDSPGAudio::StartAudioSession(const DspSession& session) {
    const std::lock_guard lock(m_AudioOutMutex);
    if (const Mode* mode = activeMode())
        mode->ApplyBandParameters(m_band);
    return m_stream.start(session, m_band == WIDE_BAND);
}

bool CDSPGAudio::StopAudioSession() {
    const std::lock_guard lock(m_AudioOutMutex);
    return m_stream.stop();
}

bool CDSPGAudio::APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) {
    const std::lock_guard lock(m_AudioOutMutex);
    return m_stream.change(codecName, packetTime);
}

bool CDSPGAudio::APush_restoreCodec() {
    const std::lock_guard lock(m_AudioOutMutex);
    return m_stream.restore();
}

bool CDSPGAudio::GenerateAudioReport() {
    std::unique_lock lock(m_AudioOutMutex);
    if (m_stream.channel() == NO_CONNECTION) {
        logCritical("GenerateAudioReport::m_SpkConnectionId has -ve value %d CORRUPTION", NO_CONNECTION);
        return false;
    }
    RtpParameters stream = m_stream.lastStartParameters();
    stream.packetTime = rtcp_app_get_ip_metrics(m_stream.channel());
    lock.unlock();
    return writeAudioReport(m_OperationalMode, stream);
}
