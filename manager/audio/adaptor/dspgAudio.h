// The audio adaptor for the board's DSP. Its operations are documented in audioAdaptor.h.
//
// It combines the audio routes (audioRoutes.h), the RTP stream (dspStream.h) and the tuning of each transducer
// (modeParameters.h). One mutex guards these three, and nothing blocks while it is locked. RTP packets and PCM
// samples are passed on without locking it.
#pragma once

#include "manager/audio/adaptor/audioEnvironment.h"
#include "manager/audio/adaptor/audioRoutes.h"
#include "manager/audio/adaptor/dspStream.h"
#include "manager/audio/adaptor/modeParameters.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

class CDSPGAudio final : public IAudioAdaptor {
public:
    static CDSPGAudio& getInstance();

    bool Initialize() override;
    bool SetAudioEnvironment(int index) override;
    bool SetSidetoneGain(AudioDevice device, int gainIndex) override;
    bool InitializeAudioResources() override;
    void ReleaseAudioResources() override;

    void SetAudioOperationalMode(AudioDevice mode) override;
    AudioDevice GetAudioOperationalMode() const override { return m_OperationalMode; }
    void SetBandMode(bool wideband) override { m_band = wideband ? WIDE_BAND : NARROW_BAND; }
    void SetMute(bool muted) override;
    void SetActiveVolume(int step) override;
    bool SetAGC(AudioDevice device, bool on) override;
    void SetHandsetEqualize() override;

    bool StartAudioSession(const DspSession& session) override;
    bool StopAudioSession() override;
    bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) override;
    bool APush_restoreCodec() override;
    void SendPacketToNetwork(OctetView packet) override { rtp_pkt_send_to_network(m_stream.channel(), packet); }
    void SendPacketToDsp(OctetView packet, std::optional<SoundTime> arrival) override {
        rtp_pkt_send_to_css(m_stream.channel(), packet, arrival);
    }
    CodecFormat GetVoiceCodec() const override { return m_stream.codec(); }
    std::chrono::milliseconds QueryJitterBufferDelay() override { return m_stream.queryJitterBufferDelay(); }
    uint32_t GetVoipEventValue() const override { return m_stream.interarrivalJitter(); }
    bool GenerateAudioReport() override;

    bool PlayFeedbackTone(FeedbackTone tone) override;
    bool PlayOnCallTone(OnCallTone tone) override;
    bool PlayDTMF(int digitIndex) override;
    bool StopDTMF() override;
    bool SendToneToHeadset(HeadsetTone tone) override;

    void SelectClassicRingTone(ClassicRingStyle style) override { m_ringStyle = style; }
    bool PlayAlertAdvanced(int alertType, bool continuous) override;
    void StopAlert() override;
    bool IsRingingContinuously() const override { return m_ringsContinuously; }
    void MarkContinuousRing(bool runs) override { m_ringsContinuously = runs; }
    void SetRingerVolume(int step) override;

    bool ConfigureWaveToneResources() override;
    bool ReleaseWaveToneResources() override;
    bool Greet_Config() override;
    bool FreeGreetingResources() override;
    bool WritePcm(PcmDevice device, std::span<const int16_t> samples) override;

    void HeadsetActiveByDefault() override;
    bool HeadsetInactive() override;
    std::string GetAlsaDevice(int index) const override;

private:
    friend class NeverDestroyed<CDSPGAudio>;
    CDSPGAudio() { m_units.fill(NO_UNIT); }
    void melodyEnded();  // called when the DSP has played a tone or a ring to the end

    // Call these with the mutex locked.
    int handsFreeUnit() const { return m_units[UT_WBHF]; }  // its id in the DSP
    void set(UnitParameter parameter, uint32_t value) const { p_duasync_UnitSetReq(handsFreeUnit(), parameter, value); }
    CDSPGAudioModeParameters& modeOf(AudioDevice device) { return m_modes.at(static_cast<size_t>(device)); }
    CDSPGAudioModeParameters* activeMode();  // of the transducer in use; nullptr if there is none
    void switchMode(AudioDevice device);
    void applyRingerVolume(int step);
    bool play(UnitType unit, Generator generator, const std::vector<Melody>& melodies, int gain);
    void openSpeakerForTones();
    void closeSpeakerIfSilent();     // closes the speaker's route for tones unless one of them is still playing
    bool connect(UnitType pcmUnit);  // connects a PCM unit to the hands-free unit
    bool disconnect(UnitType pcmUnit);

    Mutex m_AudioOutMutex;
    std::array<int, UNIT_TYPES> m_units;
    AudioRoutes m_routes;
    DspStream m_stream;
    using Mode = CDSPGAudioModeParameters;
    std::array<Mode, static_cast<size_t>(AudioDevice::none)> m_modes{
        Mode(AudioDevice::handset), Mode(AudioDevice::headset), Mode(AudioDevice::speaker)};
    AudioEnvironment m_environment;
    bool m_bMuted = false;
    bool m_bPlayingWaveTone = false;

    std::atomic<AudioDevice> m_OperationalMode{AudioDevice::none};
    std::atomic<Band> m_band{NARROW_BAND};
    std::atomic<ClassicRingStyle> m_ringStyle{ClassicRingStyle::us};
    std::atomic<bool> m_ringsContinuously{false};
};
