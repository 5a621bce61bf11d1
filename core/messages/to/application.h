// Messages to the tasks of the applications, mostly from the UI manager. Not every task gets all of them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct KeyMsg {
    int keyCode = 0;        // a KeyCode
    bool isSilent = false;  // the key makes no sound. Never set
};
inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
inline constexpr MessageKind<KeyMsg> KEY_RELEASED{mtBUTTON, stRELEASE};
inline constexpr MessageKind<KeyMsg> KEY_STROKE{mtBUTTON, stSTROKE};  // pressed and released. Sent only by tests
// These two are never sent, since no model has a touch screen.
inline constexpr MessageKind<KeyMsg> TOUCH_PRESSED{mtTOUCH, stPRESS};
inline constexpr MessageKind<KeyMsg> TOUCH_RELEASED{mtTOUCH, stRELEASE};

// The application gets or loses the focus (display and most keys), and must pass this message to acknowledgeFocus().
struct FocusSetMsg {
    int application = 0;  // a UiAppId
    bool gained = false;  // false: lost
    // Lost only temporarily. If the focus does not come back, a second message follows, without `pending`.
    bool pending = false;
    int ackQueue = 0;  // only for acknowledgeFocus()
};
inline constexpr MessageKind<FocusSetMsg> FOCUS_SET{mtFOCUS, stSETFOCUS};

// The reply to TEXT_MODE_REQUEST. In text mode, the dial pad enters text in the application instead of dialling.
struct TextModeReplyMsg {
    int result = 0;  // 0: text mode has begun or ended, as requested; 1: refused, since the application lacks the focus
};
inline constexpr MessageKind<TextModeReplyMsg> TEXT_MODE_REPLY{mtTEXTMODE, stTMREPLY};
// Text mode has ended, since a call needs the dial pad or another application gets the focus.
inline constexpr MessageKind<> TEXT_MODE_WITHDRAWN{mtTEXTMODE, stTMOUT};
// Only for the contact search: the multi-tap timeout has expired, so the last character typed is final.
inline constexpr MessageKind<> CHARACTER_COMMITTED{mtTIMENOTIFY, stCHARCOMMIT};
// The phone has been idle for the time that the application has passed to CIdleTimer::setTimeout.
inline constexpr MessageKind<> IDLE_TIMEOUT{mtTIMENOTIFY, stTMOUT};
inline constexpr MessageKind<> LANGUAGE_CHANGED{mtLANGUAGE};

// One of these follows each registration. The user may be busy with the phone, since it also registers again after it
// has lost its call server.
inline constexpr MessageKind<> OLD_USER_LOGGED_IN{mtRASLOGIN, stOLDUSER};  // the same user as before
// Another extension or password than before, or the first user after REGISTERED_WITHOUT_USER.
inline constexpr MessageKind<> NEW_USER_LOGGED_IN{mtRASLOGIN, stNEWUSER};
inline constexpr MessageKind<> REGISTERED_WITHOUT_USER{mtRASLOGIN, stUNNAMED};

// The phone is off hook while handset, headset or speaker is in use, except for an audio push. "tAudio" sends these.
// "tPhone" and "tPParse" get them directly, other applications through the UI manager.
inline constexpr MessageKind<> WENT_OFF_HOOK{mtSWHOOK, stSETOFFHOOK};
inline constexpr MessageKind<> WENT_ON_HOOK{mtSWHOOK, stSETONHOOK};

// The call server, or the user's computer, has locked the phone. The UI manager keeps contacts, call log, menu and
// browser closed until the phone is unlocked.
inline constexpr MessageKind<> STATION_LOCKED{mtSTATIONLOCK, stSLOCKON};
inline constexpr MessageKind<> STATION_UNLOCKED{mtSTATIONLOCK, stSLOCKOFF};
