// Routes call audio to the transducer in use, mutes it, and shows both with the LEDs. Only for "tAudio".
#pragma once

#include "manager/audio/audio/control/audioStates.h"
#include "manager/audio/audioAdaptor.h"

class VoicePath {
public:
    static void claimLeds();  // takes control of the speaker, headset and mute LEDs; call once, at startup

    AudioState state() const { return m_state; }
    // Returns the state to enter() after this input, or std::nullopt if nothing changes. Call only once for each input:
    // a second `bluetoothOffCradle` would undo the first.
    std::optional<AudioState> handleInput(HookInput input);
    void enter(AudioState next);  // switches to the transducer of this state, and decides whether the mute persists
    void applyTransducer();  // applies the transducer to the audio hardware again, after a change of band or volume

    // For the mute button. Off hook, mutes the microphone or ends any mute. However, on a speaker that is only for
    // listening, the microphone remains muted.
    void toggleMute();
    // Mutes the microphone for the call server, unless the phone is on hook. Unlike the user's own mute, this one
    // persists when the transducer changes. It ends with the last call, or with toggleMute.
    void muteByServer();
    // Call before handleInput when the user changes the transducer: the change then also ends a mute by the server.
    void clearServerMute() { m_mutedByServer = false; }
    // Ends a mute by the call server if there are no calls except ringing ones. Also called by enter().
    void endServerMuteIfIdle();
    void applyMute() const;  // applies the mute to the audio hardware again

private:
    // The state before the Bluetooth handset left its cradle, to which the call returns afterwards.
    struct BeforeCradle {
        AudioState state;
        bool muted;
    };

    bool shouldBeMuted(AudioState previous) const;
    void setMute(bool muted);

    AudioState m_state = AudioState::OnHkIdle;
    bool m_mutedByServer = false;
    std::optional<BeforeCradle> m_beforeCradle;
};

AudioDevice deviceOf(Transducer transducer);  // Bluetooth devices are treated as the headset
