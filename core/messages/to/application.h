// What the UI manager and its services tell the task of any application.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The UI manager gets the keys in the same form.
struct KeyMsg {
    int keyCode = 0;
    bool dialString = false;  // part of a dialled string, without a click
    int extra = 0;
};
inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
inline constexpr MessageKind<KeyMsg> KEY_RELEASED{mtBUTTON, stRELEASE};
inline constexpr MessageKind<KeyMsg> KEY_STROKE{mtBUTTON, stSTROKE};  // no release follows
inline constexpr MessageKind<KeyMsg> TOUCH_PRESSED{mtTOUCH, stPRESS};
inline constexpr MessageKind<KeyMsg> TOUCH_RELEASED{mtTOUCH, stRELEASE};

struct FocusSetMsg {
    int application = 0;
    bool gained = false;
    bool pending = false;  // lent: the focus comes back
    int ackQueue = 0;      // where to send FOCUS_ACK, or 0
};
inline constexpr MessageKind<FocusSetMsg> FOCUS_SET{mtFOCUS, stSETFOCUS};

struct TextModeReplyMsg {
    int result = 0;  // 0 granted, 1 refused
};
inline constexpr MessageKind<TextModeReplyMsg> TEXT_MODE_REPLY{mtTEXTMODE, stTMREPLY};
inline constexpr MessageKind<> TEXT_MODE_WITHDRAWN{mtTEXTMODE, stTMOUT};
inline constexpr MessageKind<> CHARACTER_COMMITTED{mtTIMENOTIFY, stCHARCOMMIT};  // of multi-tap entry
inline constexpr MessageKind<> INACTIVITY_OVER{mtTIMENOTIFY, stTMOUT};
inline constexpr MessageKind<> LANGUAGE_CHANGED{mtLANGUAGE};

inline constexpr MessageKind<> OLD_USER_LOGGED_IN{mtRASLOGIN, stOLDUSER};
inline constexpr MessageKind<> NEW_USER_LOGGED_IN{mtRASLOGIN, stNEWUSER};
inline constexpr MessageKind<> UNNAMED_LOGGED_IN{mtRASLOGIN, stUNNAMED};

// The UI manager hands these on as it gets them.
inline constexpr MessageKind<> WENT_OFF_HOOK{mtSWHOOK, stSETOFFHOOK};
inline constexpr MessageKind<> WENT_ON_HOOK{mtSWHOOK, stSETONHOOK};
inline constexpr MessageKind<> STATION_LOCKED{mtSTATIONLOCK, stSLOCKON};
inline constexpr MessageKind<> STATION_UNLOCKED{mtSTATIONLOCK, stSLOCKOFF};
