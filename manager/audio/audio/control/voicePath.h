// Leads the voice to the transducer in use, mutes it, and shows both by the lights. Only "tAudio" may use it.
#pragma once

#include "manager/audio/audio/control/audioStates.h"
#include "manager/audio/audioAdaptor.h"

class VoicePath {
public:
    static void takeLights();  // takes charge of the lights of speaker, headset and mute; once, at the start

    AudioState state() const { return m_state; }
    // The state to enter now. None: nothing changes. Call it once for each input, since it remembers where the call was
    // when the Bluetooth handset left its cradle.
    std::optional<AudioState> takeInput(HookInput input);
    void enter(AudioState next);
    void attach();  // tells the sound hardware the transducer again, after a change of band or volume

    void toggleMute();
    // Mutes the microphone for the call server. This mute outlasts a change of the transducer. It ends with the calls,
    // or when the user changes it.
    void muteByServer();
    void forgetServerMute() { m_mutedByServer = false; }  // from now on it counts as the user's own mute
    void endNeedlessServerMute();                         // ends a mute by the server if no call is left
    void applyMute() const;                               // tells the sound hardware the mute again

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
