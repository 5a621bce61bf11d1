// The sound hardware as audio control sees it: transducers, volumes, the stream of a call, tones and wave sound.
//
// A transducer is what the user speaks into and hears from: handset, headset or speaker. Any task may call. A function
// that answers a bool answers true when it has succeeded, and has logged any failure.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/octets/octetReader.h"

// "Operational mode" means the transducer that carries the voice.
enum class AudioDevice { handset, headset, speaker, none };

enum class CodecFormat { g711MuLaw = 0, g711ALaw = 1, g726 = 4, g729 = 7, g722 = 40, linearPcm = 45 };

enum class FeedbackTone { keyClick, error, confirmation };
enum class OnCallTone { zip, recording };           // zip: a call is being answered automatically
enum class HeadsetTone { ring, active, inactive };  // commands to a wireless headset: the phone rings, or uses it
enum class ClassicRingStyle { us, european };
enum class PcmDevice { waveRinger, greeting };

// The RTP stream of a call, as the DSP is to send and receive it.
struct DspSession {
    std::string remoteAddress;  // nothing is sent if this is no address
    uint16_t remotePort = 0;
    uint16_t localPort = 0;
    CodecFormat codec = CodecFormat::g711MuLaw;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // the sound in one packet
};

class IAudioAdaptor {
public:
    // --- The start: these calls in this order, after the tuning files have been read ---
    virtual bool Initialize() = 0;
    virtual bool SetAudioEnvironment(int index) = 0;                      // 0 to 299, as the setting AUDIOENV counts
    virtual bool SetSidetoneGain(AudioDevice device, int gainIndex) = 0;  // of handset or headset only
    // Applies the tuning and the last two. Call it again after a change of these.
    virtual bool InitializeAudioResources() = 0;
    virtual void ReleaseAudioResources() = 0;

    // --- The voice ---
    virtual void SetAudioOperationalMode(AudioDevice mode) = 0;
    virtual AudioDevice GetAudioOperationalMode() const = 0;
    virtual void SetBandMode(bool wideband) = 0;           // takes effect with the next transducer or stream
    virtual void SetMute(bool muted) = 0;                  // the microphones of all transducers
    virtual void SetActiveVolume(int step) = 0;            // 0 to 15, of the transducer in use
    virtual bool SetAGC(AudioDevice device, bool on) = 0;  // automatic gain control
    virtual void SetHandsetEqualize() = 0;                 // takes over a changed choice of the handset's sound

    // --- The stream. Each packet passes through audio control on its way (audioControlFacts.h) ---
    virtual bool StartAudioSession(const DspSession& session) = 0;
    virtual bool StopAudioSession() = 0;
    // Pushed audio changes the codec of the running stream to "PCMA" or "PCMU", and changes it back at its end.
    virtual bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) = 0;
    virtual bool APush_restoreCodec() = 0;
    virtual void SendPacketToNetwork(OctetView packet) = 0;
    // Plays a packet. Without a time of arrival, it has arrived just now.
    virtual void SendPacketToDsp(OctetView packet, std::optional<SoundTime> arrival) = 0;
    virtual CodecFormat GetVoiceCodec() const = 0;                   // G.711 mu-law while no stream runs
    virtual std::chrono::milliseconds QueryJitterBufferDelay() = 0;  // the mean since the last query
    // The interarrival jitter (RFC 3550) at the last QueryJitterBufferDelay, in units of the RTP timestamp.
    virtual uint32_t GetVoipEventValue() const = 0;
    virtual bool GenerateAudioReport() = 0;  // writes the files of audioReport.h

    // --- Tones ---
    virtual bool PlayFeedbackTone(FeedbackTone tone) = 0;
    virtual bool PlayOnCallTone(OnCallTone tone) = 0;  // to the user and to the far end
    virtual bool PlayDTMF(int digitIndex) = 0;         // to the user alone; 2 to 13 for "0123456789*#"
    virtual bool StopDTMF() = 0;
    virtual bool SendToneToHeadset(HeadsetTone tone) = 0;  // on the headset's wire, whatever transducer is in use

    // --- Ringing by melodies ---
    virtual void SelectClassicRingTone(ClassicRingStyle style) = 0;
    // The types 58 to 91 are those of toneMelodies.cpp. While a continuous ring sounds, another ring is ignored.
    virtual bool PlayAlertAdvanced(int alertType, bool continuous) = 0;
    virtual void StopAlert() = 0;
    virtual bool IsRingingContinuously() const = 0;  // by melodies or by wave sound
    virtual void MarkContinuousRing(bool runs) = 0;  // the wave ringer reports its own ring
    virtual void SetRingerVolume(int step) = 0;      // 0 to 15, of melodies and wave sound

    // --- Wave sound: 16-bit samples at 16 kHz ---
    virtual bool ConfigureWaveToneResources() = 0;  // before a ring by wave sound
    virtual bool ReleaseWaveToneResources() = 0;    // after it
    virtual bool Greet_Config() = 0;                // before an agent's greeting, which mutes the microphone
    virtual bool FreeGreetingResources() = 0;       // after it
    // Takes as long as the sound lasts. False also when the calling task has been asked to end.
    virtual bool WritePcm(PcmDevice device, std::span<const int16_t> samples) = 0;

    // --- The headset outside of a call, to record a greeting and to listen to it ---
    virtual void HeadsetActiveByDefault() = 0;               // before
    virtual bool HeadsetInactive() = 0;                      // after: the transducer of the calls is in use again
    virtual std::string GetAlsaDevice(int index) const = 0;  // 0 to 2: the name for SoundDevice::open

protected:
    ~IAudioAdaptor() = default;
};

IAudioAdaptor& audioAdaptor();
