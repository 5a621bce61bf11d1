// Carries the audio state out: the transducer in use, its mute, and their lights. For "tAudio" alone.
#pragma once

#include "manager/audio/audio/control/audioStates.h"
#include "manager/audio/audioAdaptor.h"

class VoicePath {
public:
    static void takeLights();  // once, at the start

    AudioState state() const { return m_state; }
    std::optional<AudioState> stateAfter(HookInput input);  // none: it stays
    void enter(AudioState next);
    void attach();  // anew, for another band or volume

    void toggleMute();
    // That mute outlasts a change of the transducer, until the calls have ended or the user overrides it.
    void muteByServer();
    void forgetServerMute() { m_mutedByServer = false; }
    void endNeedlessServerMute();
    void applyMute() const;

private:
    // Where the call was before the Bluetooth handset left its cradle, and where it returns.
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

AudioDevice deviceOf(Transducer transducer);
