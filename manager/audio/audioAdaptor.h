// All that audio control asks of the sound hardware: transducers, volumes, the call's stream, tones and wave sound.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/octets/octetReader.h"

// Also the operational mode: the transducer that carries the voice.
enum class AudioDevice { handset, headset, speaker, none };

enum class CodecFormat { g711MuLaw = 0, g711ALaw = 1, g726 = 4, g729 = 7, g722 = 40, linearPcm = 45 };

enum class FeedbackTone { keyClick, error, confirmation };
enum class OnCallTone { zip, recording };
enum class HeadsetTone { ring, active, inactive };  // commands to a wireless headset
enum class ClassicRingStyle { us, european };
enum class PcmDevice { waveRinger, greeting };

// The DSP's side of a call's stream.
struct DspSession {
    std::string remoteAddress;  // one that is none: nothing is sent
    uint16_t remotePort = 0;
    uint16_t localPort = 0;
    CodecFormat codec = CodecFormat::g711MuLaw;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};
};

// Any task may call. What answers a bool answers true when it has succeeded, and has logged why not.
class IAudioAdaptor {
public:
    // --- The start, in this order; the tuning files are read before ---
    virtual bool Initialize() = 0;
    virtual bool SetAudioEnvironment(int index) = 0;                      // 0 to 299
    virtual bool SetSidetoneGain(AudioDevice device, int gainIndex) = 0;  // of handset or headset
    virtual bool InitializeAudioResources() = 0;                          // may be repeated, to apply those two
    virtual void ReleaseAudioResources() = 0;

    // --- The voice ---
    virtual void SetAudioOperationalMode(AudioDevice mode) = 0;
    virtual AudioDevice GetAudioOperationalMode() const = 0;
    virtual void SetBandMode(bool wideband) = 0;  // for the next mode or session
    virtual void SetMute(bool muted) = 0;         // the microphone of every device
    virtual void SetActiveVolume(int step) = 0;   // 0 to 15, of the device in use
    virtual bool SetAGC(AudioDevice device, bool on) = 0;
    virtual void SetHandsetEqualize() = 0;

    // --- The stream. Its packets pass through audio control in both directions (audioControlFacts.h) ---
    virtual bool StartAudioSession(const DspSession& session) = 0;
    virtual bool StopAudioSession() = 0;
    // Pushed audio takes the running session over with "PCMA" or "PCMU", and hands it back.
    virtual bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) = 0;
    virtual bool APush_restoreCodec() = 0;
    virtual void SendPacketToNetwork(OctetView packet) = 0;
    virtual void SendPacketToDsp(OctetView packet, std::optional<SoundTime> arrival) = 0;  // none: just now
    virtual CodecFormat GetVoiceCodec() const = 0;                   // mu-law while no session runs
    virtual std::chrono::milliseconds QueryJitterBufferDelay() = 0;  // the mean since the last query
    virtual uint32_t GetVoipEventValue() const = 0;  // the interarrival jitter at that query, in timestamp units
    virtual bool GenerateAudioReport() = 0;

    // --- Tones ---
    virtual bool PlayFeedbackTone(FeedbackTone tone) = 0;
    virtual bool PlayOnCallTone(OnCallTone tone) = 0;  // the far end hears it, too
    virtual bool PlayDTMF(int digitIndex) = 0;         // 2 to 13 for "0123456789*#"
    virtual bool StopDTMF() = 0;
    virtual bool SendToneToHeadset(HeadsetTone tone) = 0;  // on any path

    // --- Ringing by melodies ---
    virtual void SelectClassicRingTone(ClassicRingStyle style) = 0;
    virtual bool PlayAlertAdvanced(int alertType, bool continuous) = 0;  // 58 to 91
    virtual void StopAlert() = 0;
    virtual bool IsRingingContinuously() const = 0;
    virtual void MarkContinuousRing(bool runs) = 0;  // the wave ringer says so of its own
    virtual void SetRingerVolume(int step) = 0;      // 0 to 15, of melodies and waves

    // --- Wave sound: 16-bit samples at 16 kHz. A write takes as long as its sound, and fails when its task is to end
    virtual bool ConfigureWaveToneResources() = 0;
    virtual bool ReleaseWaveToneResources() = 0;
    virtual bool Greet_Config() = 0;  // the greeting takes the microphone's place in the call
    virtual bool FreeGreetingResources() = 0;
    virtual bool WritePcm(PcmDevice device, std::span<const int16_t> samples) = 0;

    // --- The headset outside a call, to record a greeting and to listen to it ---
    virtual void HeadsetActiveByDefault() = 0;
    virtual bool HeadsetInactive() = 0;
    virtual std::string GetAlsaDevice(int index) const = 0;  // 0 to 2: a name for platform/dsp/soundDevice.h

protected:
    ~IAudioAdaptor() = default;
};

IAudioAdaptor& audioAdaptor();
