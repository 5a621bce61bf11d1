// The screen by which a push interrupts the user. Its keys become messages to "tAudio".
#pragma once

#include <memory>

#include "manager/audio/audio/push/checkedPush.h"

class CStatusAppScreen;

enum class PushStage {
    receiving,
    receivingInCall,
    awaitsOffHook,  // the rest are those of a transmit push
    awaitsConsent,
    ready,
    sending,
};

inline constexpr MessageKind<> PUSH_CONSENTED{mtAUDIOPUSH, stAP_XTALK};
inline constexpr MessageKind<> PUSH_TALK{mtAUDIOPUSH, stAP_XPROCEED};

class PushScreen {
public:
    void show(PushStage stage, const CheckedPush& push);
    void remove();

private:
    std::shared_ptr<CStatusAppScreen> m_screen;
};
