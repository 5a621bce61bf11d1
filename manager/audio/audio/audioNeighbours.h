// What the audio asks of the folders above it. It holds none of its locks while it asks.
#pragma once

#include "platform/questions/question.h"

// Answered by the phone application.
class CallsForAudio {
public:
    virtual ~CallsForAudio() = default;

    virtual bool isCallActive() { return false; }  // on this phone
    virtual int alertingCalls() { return 0; }
    virtual bool areAllIdleOrAlerting() { return true; }
    virtual bool isSelectedIdle() { return true; }
    virtual bool isCallRecordable() { return false; }  // somebody can hear the recording tone
    virtual bool isNativeMode() { return false; }
    virtual bool isAgentLoggedIn() { return false; }
    virtual void onGreetingChanged() {}  // one began or ceased to play
};
inline Question<CallsForAudio> callsForAudio{"callsForAudio"};

// Answered by registration.
inline Question<bool()> audioServesSmallOffice{"audioServesSmallOffice"};
inline Question<void()> endGuestLoginForPush{"CLoginScreen1::onAudioPush"};

// Answered by the browser.
inline Question<bool()> isPushedPageShown{"isPushedPageShown"};
