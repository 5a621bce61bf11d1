// What the audio asks the folders above it. The audio holds none of its own locks while it asks.
#pragma once

#include "platform/delegates/delegate.h"

// The phone application answers these.
class CallsForAudio {
public:
    virtual ~CallsForAudio() = default;

    // A line is in use at this phone, be it only for dialling. Calls that ring or are held do not count.
    virtual bool isCallActive() { return false; }
    virtual int alertingCalls() { return 0; }  // how many calls ring
    // These three ignore the only call of a phone that is registered without a user.
    virtual bool areAllIdleOrAlerting() { return true; }  // no line is in use at this phone or on hold
    virtual bool isSelectedIdle() { return true; }        // the line that the user has selected has no call
    virtual bool isCallRecordable() { return false; }     // the user talks, or waits for an answer

    virtual bool isNativeMode() { return false; }     // the phone is registered without a user
    virtual bool isAgentLoggedIn() { return false; }  // an agent of a call centre
    virtual void redrawPhoneScreen() {}               // the screen shows whether an agent's greeting plays
};
inline Delegate<CallsForAudio> callsForAudio{"callsForAudio"};

// Registration answers these.
inline Delegate<bool()> audioServesSmallOffice{"audioServesSmallOffice"};  // the call server is a small office's
// Closes the form on which a guest logs in, and logs a guest off.
inline Delegate<void()> endGuestLoginForPush{"CLoginScreen1::onAudioPush"};

// The browser answers whether it has come to the front for a pushed page. True also while a call or a notice covers it.
inline Delegate<bool()> isPushedPageShown{"isPushedPageShown"};
