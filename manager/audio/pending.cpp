// Neutral bodies until the adaptor is built.
#include "manager/audio/audioAdaptor.h"
#include "manager/audio/tuning/tuningFiles.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/soundDevice.h"
#pragma GCC diagnostic ignored "-Wunused-parameter"
namespace {
// Stands in for the hardware without keeping state: actions report success, and queries return
// value-initialised results. A getter therefore does not reflect what a setter was given before.
struct Pending final : IAudioAdaptor {
    bool Initialize() override { return true; }
    bool SetAudioEnvironment(int index) override { return true; }
    bool SetSidetoneGain(AudioDevice device, int gainIndex) override { return true; }
    bool InitializeAudioResources() override { return true; }
    void ReleaseAudioResources() override {}
    void SetAudioOperationalMode(AudioDevice mode) override {}
    // The value-initialised AudioDevice is its first enumerator, handset, not none, whichever mode
    // was set.
    AudioDevice GetAudioOperationalMode() const override { return {}; }
    void SetBandMode(bool wideband) override {}
    void SetMute(bool muted) override {}
    void SetActiveVolume(int step) override {}
    bool SetAGC(AudioDevice device, bool on) override { return true; }
    void SetHandsetEqualize() override {}
    // Reports success without starting a stream, so no packets reach audio control's callbacks
    // from here.
    bool StartAudioSession(const DspSession& session) override { return true; }
    bool StopAudioSession() override { return true; }
    bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) override { return true; }
    bool APush_restoreCodec() override { return true; }
    void SendPacketToNetwork(OctetView packet) override {}
    void SendPacketToDsp(OctetView packet) override {}
    // Value 0 is g711MuLaw, which the interface also uses to say that there is no stream.
    CodecFormat GetVoiceCodec() const override { return {}; }
    std::chrono::milliseconds QueryJitterBufferDelay() override { return {}; }
    uint32_t GetVoipEventValue() const override { return {}; }
    bool GenerateAudioReport() override { return true; }
    bool PlayFeedbackTone(FeedbackTone tone) override { return true; }
    bool PlayOnCallTone(OnCallTone tone) override { return true; }
    bool PlayDTMF(int digitIndex) override { return true; }
    bool StopDTMF() override { return true; }
    bool SendToneToHeadset(HeadsetTone tone) override { return true; }
    void SelectClassicRingTone(ClassicRingStyle style) override {}
    // Accepts any alert type. Since nothing is recorded, IsRingingContinuously() still returns
    // false after a continuous ring was requested.
    bool PlayAlertAdvanced(int alertType, bool continuous) override { return true; }
    void StopAlert() override {}
    bool IsRingingContinuously() const override { return {}; }
    void MarkContinuousRing(bool runs) override {}
    void SetRingerVolume(int step) override {}
    bool ConfigureWaveToneResources() override { return true; }
    bool ReleaseWaveToneResources() override { return true; }
    bool Greet_Config() override { return true; }
    bool FreeGreetingResources() override { return true; }
    // Returns at once instead of blocking for the length of the samples, so a caller that paces
    // itself by this call runs through its audio without delay.
    bool WritePcm(PcmDevice device, std::span<const int16_t> samples) override { return true; }
    void HeadsetActiveByDefault() override {}
    bool HeadsetInactive() override { return true; }
    std::string GetAlsaDevice(int index) const override { return {}; }
};
}  // namespace
// The adaptor is created at the first call, which C++ makes thread-safe, and callers share this
// one instance.
IAudioAdaptor& audioAdaptor() {
    static Pending pending;
    return pending;
}
void loadBuiltInTuning() {}
void rtp_session_preinit_qos_parameters(int, int) {}
// Yields no device for any name or direction, so callers must test the pointer before using it.
std::unique_ptr<SoundDevice> SoundDevice::open(std::string_view, Direction) {
    return nullptr;
}
SoundDevice::~SoundDevice() {}
// Reports failure and leaves the caller's samples unchanged.
bool SoundDevice::read(std::span<int16_t>) {
    return false;
}
bool SoundDevice::write(std::span<const int16_t>) {
    return false;
}
bool SoundDevice::drain() {
    return false;
}
void SoundDevice::drop() {}
