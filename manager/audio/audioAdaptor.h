// The sound hardware as audio control sees it: transducers, volumes, the stream of a call, tones and wave sound.
//
// A transducer is what the user speaks into and hears from: handset, headset or speaker. Any task may call. The bool
// of a function that acts tells whether it has succeeded.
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

// The numbers appear only in the log. g711MuLaw must be 0, because it also stands for "no stream".
enum class CodecFormat { g711MuLaw = 0, g711ALaw = 1, g726 = 4, g729 = 7, g722 = 40 };

enum class FeedbackTone { keyClick, error, confirmation };
enum class OnCallTone { zip, recording };           // zip: a call is being answered automatically
enum class HeadsetTone { ring, active, inactive };  // commands to a wireless headset: the phone rings, or uses it
enum class ClassicRingStyle { us, european };
enum class PcmDevice { waveRinger, greeting };

// The RTP stream of a call, as the DSP is to send and receive it.
struct DspSession {
    std::string remoteAddress;  // nothing is sent if this is no address, or the port is 0
    uint16_t remotePort = 0;
    uint16_t localPort = 0;
    CodecFormat codec = CodecFormat::g711MuLaw;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // the sound in one packet
};

class IAudioAdaptor {
public:
    // --- Start. Once the tuning files are read, the phone calls these four in this order ---
    virtual bool Initialize() = 0;  // starts the DSP
    // Takes the setting AUDIOENV, 0 to 299: a code for the microphone's gain and the range of automatic gain control.
    virtual bool SetAudioEnvironment(int index) = 0;
    // Tells how loud the users are to hear their own voice: 0 to 9, the value of the setting AUDIOSTHS or AUDIOSTHD.
    // Only handset and headset have a sidetone.
    virtual bool SetSidetoneGain(AudioDevice device, int gainIndex) = 0;
    // Applies tuning, environment and sidetone to each transducer from its next use on. Call it again when one of them
    // has changed.
    virtual bool InitializeAudioResources() = 0;

    // Ends the stream and frees the whole DSP. Call it before the phone restarts.
    virtual void ReleaseAudioResources() = 0;

    // --- The voice ---
    virtual void SetAudioOperationalMode(AudioDevice mode) = 0;  // leads the voice to this transducer
    virtual AudioDevice GetAudioOperationalMode() const = 0;
    // Chooses the tuning for wideband or narrowband voice. SetAudioOperationalMode and StartAudioSession apply it.
    virtual void SetBandMode(bool wideband) = 0;
    virtual void SetMute(bool muted) = 0;                  // the microphones of all transducers
    virtual void SetActiveVolume(int step) = 0;            // 0 to 15, of the transducer in use
    virtual bool SetAGC(AudioDevice device, bool on) = 0;  // automatic gain control, which the DSP only stores
    // Reads the setting for the handset's equalisation again. A change takes full effect at the handset's next use.
    virtual void SetHandsetEqualize() = 0;

    // --- The stream. Each packet passes through audio control on its way (audioControlDelegate.h) ---
    virtual bool StartAudioSession(const DspSession& session) = 0;  // ends a running stream first
    virtual bool StopAudioSession() = 0;                            // true also when no stream runs
    // For pushed audio: these change the codec of the running stream to "PCMA" or "PCMU", and back.
    virtual bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) = 0;
    virtual bool APush_restoreCodec() = 0;
    // Sends a packet that the DSP has handed up. Audio control has encrypted it, if need be.
    virtual void SendPacketToNetwork(OctetView packet) = 0;
    // Plays a packet. Without a time of arrival, it has arrived just now.
    virtual void SendPacketToDsp(OctetView packet, std::optional<SoundTime> arrival) = 0;
    // The codec with which the stream was started, also while pushed audio has changed it. G.711 mu-law without a
    // stream.
    virtual CodecFormat GetVoiceCodec() const = 0;
    // How long received packets have waited to be played: the mean since the last query.
    virtual std::chrono::milliseconds QueryJitterBufferDelay() = 0;
    // The interarrival jitter (RFC 3550) at the last QueryJitterBufferDelay(), in units of the RTP timestamp.
    virtual uint32_t GetVoipEventValue() const = 0;
    virtual bool GenerateAudioReport() = 0;  // writes the transducer and the last codec into files, for a report

    // --- Tones ---
    virtual bool PlayFeedbackTone(FeedbackTone tone) = 0;  // on the speaker
    virtual bool PlayOnCallTone(OnCallTone tone) = 0;      // to the user and to the far end
    // Plays the tone of a dialled digit to the user alone, for at most half a second. 2 to 13 mean "0123456789*#".
    virtual bool PlayDTMF(int digitIndex) = 0;
    virtual bool StopDTMF() = 0;                           // ends the tone of PlayDTMF
    virtual bool SendToneToHeadset(HeadsetTone tone) = 0;  // on the headset's wire, whatever transducer is in use

    // --- Ringing by melodies ---
    virtual void SelectClassicRingTone(ClassicRingStyle style) = 0;
    // Rings. `alertType` is the melody: 58 to 65 for inside calls, 66 to 73 for outside calls, 74 to 81 for priority
    // calls, 82 to 89 for intercom calls, 90 for a manual signal and 91 for a ping. False for any other type.
    //
    // During a continuous ring this changes nothing, and answers true. While wave sound rings once, a single ring is
    // refused with false.
    virtual bool PlayAlertAdvanced(int alertType, bool continuous) = 0;
    virtual void StopAlert() = 0;                    // ends a ring by melodies
    virtual bool IsRingingContinuously() const = 0;  // by melodies or by wave sound
    virtual void MarkContinuousRing(bool runs) = 0;  // the wave ringer tells whether its continuous ring runs
    virtual void SetRingerVolume(int step) = 0;      // 0 to 15, of the present ring. The next has the user's volume

    // --- Wave sound: 16-bit samples at 16 kHz ---
    virtual bool ConfigureWaveToneResources() = 0;  // before a ring by wave sound
    virtual bool ReleaseWaveToneResources() = 0;    // after it
    virtual bool Greet_Config() = 0;                // before an agent's greeting to a caller; mutes the microphone
    virtual bool FreeGreetingResources() = 0;       // after it; opens the microphone, unless the user has muted it
    // Plays the samples, and takes about as long as they last. False: the device is not configured, or the calling task
    // has been asked to end.
    virtual bool WritePcm(PcmDevice device, std::span<const int16_t> samples) = 0;

    // --- The headset outside of a call, to record a greeting and to listen to it ---
    virtual void HeadsetActiveByDefault() = 0;  // before: leads the voice to the headset; nothing happens during a mute
    virtual bool HeadsetInactive() = 0;         // after: leads the voice back to the transducer of the calls
    // The name of sound device 0, 1 or 2, for SoundDevice::open. Greetings use 2. Empty for any other index.
    virtual std::string GetAlsaDevice(int index) const = 0;

protected:
    ~IAudioAdaptor() = default;
};

IAudioAdaptor& audioAdaptor();
