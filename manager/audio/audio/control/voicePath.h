// Leads the voice to the transducer in use, mutes it, and shows both by the lights. Only "tAudio" may use it.
#pragma once

#include "manager/audio/audio/control/audioStates.h"
#include "manager/audio/audioAdaptor.h"

class VoicePath {
public:
    static void claimLights();  // takes charge of the lights of speaker, headset and mute; once, at the start

    AudioState state() const { return m_state; }
    // Answers the state to which this input leads, for enter(). None: nothing changes. Call it only once for each
    // input: a second `bluetoothOffCradle` would undo the first.
    std::optional<AudioState> handleInput(HookInput input);
    void enter(AudioState next);  // switches to the transducer of this state, and decides whether the mute stays
    void attach();                // tells the sound hardware the transducer again, after a change of band or volume

    // For the mute button. Off hook, this mutes the microphone or ends any mute. But on a speaker that is only for
    // listening, the microphone stays muted.
    void toggleMute();
    // Mutes the microphone for the call server, unless the phone is on hook. The user's own mute ends when the
    // transducer changes, but this one goes on. It ends with the last call, or by toggleMute.
    void muteByServer();
    // Call it before handleInput when the user changes the transducer: the change then also ends a mute by the server.
    void forgetServerMute() { m_mutedByServer = false; }
    // Ends a mute by the call server if no call is left but ringing ones. enter() does this, too.
    void endNeedlessServerMute();
    void applyMute() const;  // tells the sound hardware the mute again

private:
    // The state before the Bluetooth handset left its cradle, and to which the call returns.
    struct BeforeCradle {
        AudioState state;
        bool muted;
    };

    bool isMutedAfter(AudioState previous);
    void setMute(bool muted);

    AudioState m_state = AudioState::OnHkIdle;
    bool m_mutedByServer = false;
    std::optional<BeforeCradle> m_beforeCradle;
};

AudioDevice deviceOf(Transducer transducer);  // the Bluetooth devices count as the headset
