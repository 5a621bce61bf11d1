// Messages to the tasks of the applications, most of them from the UI manager. Not every task gets all of them.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct KeyMsg {
    int keyCode = 0;          // a KeyCode
    bool dialString = false;  // the key makes no sound. Nothing sets it
};
inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
inline constexpr MessageKind<KeyMsg> KEY_RELEASED{mtBUTTON, stRELEASE};
inline constexpr MessageKind<KeyMsg> KEY_STROKE{mtBUTTON, stSTROKE};  // pressed and released. Only tests send it
// Nothing sends these two: no model has a touch screen.
inline constexpr MessageKind<KeyMsg> TOUCH_PRESSED{mtTOUCH, stPRESS};
inline constexpr MessageKind<KeyMsg> TOUCH_RELEASED{mtTOUCH, stRELEASE};

// The application gets or loses the focus: the display and most of the keys. It must pass this message to
// acknowledgeFocus().
struct FocusSetMsg {
    int application = 0;  // a UiAppId
    bool gained = false;  // false: lost
    // Lost only for some time. If the focus does not come back after all, a second message follows, without `pending`.
    bool pending = false;
    int ackQueue = 0;  // only for acknowledgeFocus()
};
inline constexpr MessageKind<FocusSetMsg> FOCUS_SET{mtFOCUS, stSETFOCUS};

// The UI manager's answer to TEXT_MODE_REQUEST. In text mode the dial pad types a text in the application, and does not
// dial.
struct TextModeReplyMsg {
    int result = 0;  // 0: text mode has begun or ended, as requested; 1: refused, since the application lacks the focus
};
inline constexpr MessageKind<TextModeReplyMsg> TEXT_MODE_REPLY{mtTEXTMODE, stTMREPLY};
// Text mode is over: a call needs the dial pad, or another application gets the focus.
inline constexpr MessageKind<> TEXT_MODE_WITHDRAWN{mtTEXTMODE, stTMOUT};
// Only for the search in the contacts: another tap of the key no longer changes the character that was typed.
inline constexpr MessageKind<> CHARACTER_COMMITTED{mtTIMENOTIFY, stCHARCOMMIT};
// Nobody has used the phone for the time that the application has given to CIdleTimer::setTimeout.
inline constexpr MessageKind<> IDLE_TIMEOUT{mtTIMENOTIFY, stTMOUT};
inline constexpr MessageKind<> LANGUAGE_CHANGED{mtLANGUAGE};

// One of these follows each registration, also while the user is busy: the phone may only have lost its call server.
inline constexpr MessageKind<> OLD_USER_LOGGED_IN{mtRASLOGIN, stOLDUSER};  // the same user as before
// Another extension or password than before, or the first user after UNNAMED_LOGGED_IN.
inline constexpr MessageKind<> NEW_USER_LOGGED_IN{mtRASLOGIN, stNEWUSER};
inline constexpr MessageKind<> UNNAMED_LOGGED_IN{mtRASLOGIN, stUNNAMED};  // the phone has registered without a user

// The phone is off hook while handset, headset or speaker is in use, but not for an audio push. "tAudio" sends these.
// "tPhone" and "tPParse" get them at once, other applications from the UI manager.
inline constexpr MessageKind<> WENT_OFF_HOOK{mtSWHOOK, stSETOFFHOOK};
inline constexpr MessageKind<> WENT_ON_HOOK{mtSWHOOK, stSETONHOOK};

// The call server, or the user's computer, has locked the phone. The UI manager keeps contacts, call log, menu and
// browser closed until the phone is unlocked.
inline constexpr MessageKind<> STATION_LOCKED{mtSTATIONLOCK, stSLOCKON};
inline constexpr MessageKind<> STATION_UNLOCKED{mtSTATIONLOCK, stSLOCKOFF};
