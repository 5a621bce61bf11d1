// The screen that is shown during pushed audio. Its soft keys send messages to "tAudio": those below, and
// STOP_AUDIO_PUSH for "Cancel" and "Exit".
#pragma once

#include <memory>

#include "manager/audio/audio/push/validatedPush.h"

class CStatusAppScreen;

enum class PushStage {
    receiving,        // the user hears an announcement
    receivingInCall,  // the user hears an announcement during a call, which continues afterwards
    awaitsOffHook,    // the user is asked to go off hook, which leads to `ready`
    awaitsConsent,    // the user is off hook already, and is asked whether they want to speak
    ready,            // the user must press "Talk"
    sending,          // the user speaks to the push server
};

// To "tAudio".
inline constexpr MessageKind<> PUSH_CONSENTED{mtAUDIOPUSH, stAP_XTALK};  // "Yes" at awaitsConsent: leads to `ready`
inline constexpr MessageKind<> PUSH_TALK{mtAUDIOPUSH, stAP_XPROCEED};    // "Talk" at ready: leads to `sending`

class PushScreen {
public:
    void show(PushStage stage, const ValidatedPush& push);
    void remove();

private:
    std::shared_ptr<CStatusAppScreen> m_screen;
};
