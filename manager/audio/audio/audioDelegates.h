// Callbacks to the folders above. They are called without any of the audio's own mutexes locked.
#pragma once

#include "platform/delegates/delegate.h"

// Implemented by the phone application.
class CallsForAudio {
public:
    virtual ~CallsForAudio() = default;

    // Returns whether a line is in use at this phone, even if only for dialling. Ringing and held calls do not count.
    virtual bool isCallActive() { return false; }
    virtual int alertingCalls() { return 0; }  // the number of ringing calls
    // These three ignore the only call of a phone that is registered without a user.
    virtual bool areAllIdleOrAlerting() { return true; }  // no line is in use at this phone or on hold
    virtual bool isSelectedIdle() { return true; }        // the selected line has no call
    virtual bool isCallRecordable() { return false; }     // the user is talking, or waiting for an answer

    virtual bool isNativeMode() { return false; }     // the phone is registered without a user
    virtual bool isAgentLoggedIn() { return false; }  // a call-centre agent
    virtual void redrawPhoneScreen() {}               // call when an agent's greeting starts or stops playing
};
inline Delegate<CallsForAudio> callsForAudio{"callsForAudio"};

// Implemented in manager/ras/.
inline Delegate<bool()> audioServesSmallOffice{"audioServesSmallOffice"};  // registered with a small-office call server
// Closes the login form for guests, and logs off a guest.
inline Delegate<void()> endGuestLoginForPush{"CLoginScreen1::onAudioPush"};

// Implemented by the browser. Returns whether it has come to the front for a pushed page, even if a call or a notice
// covers it now.
inline Delegate<bool()> isPushedPageShown{"isPushedPageShown"};
