// The audio hardware as audio control sees it: transducers, volumes, the RTP stream of a call, tones and PCM playback.
//
// A transducer is what the user speaks into and listens to: handset, headset or speaker. Thread-safe. Functions that
// perform an action return false if it has failed.
#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "platform/dsp/frame.h"
#include "platform/octets/octetReader.h"

// The "operational mode" is the transducer in use.
enum class AudioDevice { handset, headset, speaker, none };

// The values appear only in logs. g711MuLaw must be 0, since a value-initialised CodecFormat means "no stream".
enum class CodecFormat { g711MuLaw = 0, g711ALaw = 1, g726 = 4, g729 = 7, g722 = 40 };

enum class FeedbackTone { keyClick, error, confirmation };
enum class OnCallTone { zip, recording };  // zip: a call was answered automatically
// Signals to a wireless headset: the phone rings, starts using the headset, or stops using it.
enum class HeadsetTone { ring, active, inactive };
enum class ClassicRingStyle { us, european };
enum class PcmDevice { waveRinger, greeting };

// The parameters of an RTP stream.
struct DspSession {
    std::string remoteAddress;  // nothing is sent if this is not an IP address, or the port is 0
    uint16_t remotePort = 0;
    uint16_t localPort = 0;
    CodecFormat codec = CodecFormat::g711MuLaw;
    uint8_t sendPayloadType = 0;
    uint8_t receivePayloadType = 0;
    std::chrono::milliseconds packetTime{20};  // the duration of the audio in a packet
};

class IAudioAdaptor {
public:
    // --- Startup. Call these four in this order after the tuning files have been loaded ---
    virtual bool Initialize() = 0;  // starts the DSP
    // `index` is the setting AUDIOENV, 0 to 299: a code for the microphone gain and the range of the automatic gain
    // control.
    virtual bool SetAudioEnvironment(int index) = 0;
    // Sets the level of the sidetone: 0 to 9, the value of the setting AUDIOSTHS or AUDIOSTHD. Only for handset and
    // headset.
    virtual bool SetSidetoneGain(AudioDevice device, int gainIndex) = 0;
    // Applies tuning, environment and sidetone to each transducer from its next use on. Call again when one of them has
    // changed.
    virtual bool InitializeAudioResources() = 0;

    // Stops the stream and releases the DSP. Call before the phone restarts.
    virtual void ReleaseAudioResources() = 0;

    // --- Call audio ---
    virtual void SetAudioOperationalMode(AudioDevice mode) = 0;  // routes call audio to this transducer
    virtual AudioDevice GetAudioOperationalMode() const = 0;
    // Selects the tuning for wideband or narrowband audio, which SetAudioOperationalMode and StartAudioSession then
    // apply.
    virtual void SetBandMode(bool wideband) = 0;
    virtual void SetMute(bool muted) = 0;        // the microphones of all transducers
    virtual void SetActiveVolume(int step) = 0;  // 0 to 15, for the transducer in use
    // Automatic gain control. It is not audible, since the DSP only stores it.
    virtual bool SetAGC(AudioDevice device, bool on) = 0;
    // Applies a changed setting for the handset's equalisation. It takes full effect at the handset's next use.
    virtual void SetHandsetEqualize() = 0;

    // --- The RTP stream. Audio control handles each packet on its way (audioControlDelegate.h) ---
    virtual bool StartAudioSession(const DspSession& session) = 0;  // stops the current stream first
    virtual bool StopAudioSession() = 0;                            // returns true even if there is no stream
    // For pushed audio: these change the codec of the current stream to "PCMA" or "PCMU", and back.
    virtual bool APush_modifyCodec(const std::string& codecName, std::chrono::milliseconds packetTime) = 0;
    virtual bool APush_restoreCodec() = 0;
    // Sends a packet from the DSP, after audio control has encrypted it if necessary.
    virtual void SendPacketToNetwork(OctetView packet) = 0;
    // Passes a packet to the jitter buffer. `arrival` is std::nullopt if the packet has just arrived.
    virtual void SendPacketToDsp(OctetView packet, std::optional<SoundTime> arrival) = 0;
    // Returns the codec with which the stream was started, even while pushed audio has changed it. Returns g711MuLaw if
    // there is no stream.
    virtual CodecFormat GetVoiceCodec() const = 0;
    // Returns the mean delay of packets in the jitter buffer since the last query.
    virtual std::chrono::milliseconds QueryJitterBufferDelay() = 0;
    // Returns the interarrival jitter (RFC 3550) as of the last QueryJitterBufferDelay(), in RTP timestamp units.
    virtual uint32_t GetVoipEventValue() const = 0;
    virtual bool GenerateAudioReport() = 0;  // writes the transducer and the last codec to files, for a report

    // --- Tones ---
    virtual bool PlayFeedbackTone(FeedbackTone tone) = 0;  // on the speaker
    virtual bool PlayOnCallTone(OnCallTone tone) = 0;      // to the user and to the far end
    // Plays the DTMF tone of a dialled digit to the user only, for at most half a second. 2 to 13 mean "0123456789*#".
    virtual bool PlayDTMF(int digitIndex) = 0;
    virtual bool StopDTMF() = 0;
    virtual bool SendToneToHeadset(HeadsetTone tone) = 0;  // on the headset port, regardless of the transducer in use

    // --- Classic rings: melodies of the DSP's tone generators ---
    virtual void SelectClassicRingTone(ClassicRingStyle style) = 0;
    // Rings. `alertType` selects the melody: 58 to 65 for inside calls, 66 to 73 for outside calls, 74 to 81 for
    // priority calls, 82 to 89 for intercom calls, 90 for a manual signal and 91 for a ping. Returns false for any
    // other type.
    //
    // During a continuous ring, does nothing and returns true. While a wave file rings once, returns false for a single
    // ring.
    virtual bool PlayAlertAdvanced(int alertType, bool continuous) = 0;
    virtual void StopAlert() = 0;
    virtual bool IsRingingContinuously() const = 0;  // with a melody or a wave file
    // Called by the wave ringer when its continuous ring starts or stops.
    virtual void MarkContinuousRing(bool runs) = 0;
    // 0 to 15, for the current ring only. The next one has the user's volume.
    virtual void SetRingerVolume(int step) = 0;

    // --- PCM playback: 16-bit samples at 16 kHz ---
    virtual bool ConfigureWaveToneResources() = 0;  // call before ringing with a wave file
    virtual bool ReleaseWaveToneResources() = 0;    // call afterwards
    virtual bool Greet_Config() = 0;  // call before playing an agent's greeting to the caller; mutes the microphone
    virtual bool FreeGreetingResources() = 0;  // call afterwards; unmutes the microphone, unless the user has muted it
    // Plays the samples, and blocks for about as long as they last. Returns false if the device is not configured, or
    // the calling task has been told to stop.
    virtual bool WritePcm(PcmDevice device, std::span<const int16_t> samples) = 0;

    // --- The headset outside a call, for recording a greeting and listening to it ---
    virtual void HeadsetActiveByDefault() = 0;  // call before: routes audio to the headset, unless muted
    virtual bool HeadsetInactive() = 0;         // call afterwards: routes audio back to the transducer of calls
    // Returns the name of sound device 0, 1 or 2 for SoundDevice::open, or an empty string for any other index.
    // Greetings use 2.
    virtual std::string GetAlsaDevice(int index) const = 0;

protected:
    ~IAudioAdaptor() = default;
};

IAudioAdaptor& audioAdaptor();
