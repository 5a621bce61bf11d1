// Messages to "tUIMgr", which decides which application has the display and the keys ("the focus"). It also gets the
// keys, WENT_OFF_HOOK and WENT_ON_HOOK of application.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"

// An application wants another one, or itself, to have the focus. Applications are UiAppIds.
struct FocusRequestMsg {
    int requester = 0;
    int application = 0;   // that is to get the focus
    bool givesUp = false;  // the requester gives its focus back, and `application` is ignored
};

// An application wants the focus with a priority of its own.
struct FocusClaim {
    int application = 0;
    ScreenPriority priority = ScreenPriority::application;
    // The rest describes a screen of UIAPP_STATUSAPP. Other applications leave it as it is here.
    int keyMode = 0;             // which keys the screen gets: a StatusKeyMode
    bool dialOut = false;        // the user may dial. Some priorities always allow it: leavesDialPadToPhone()
    bool takesDialKeys = false;  // even with dialOut, the screen gets the dial keys while the phone is on hook
    bool craftAccess = true;     // the user may open the menu for administrators

    bool operator==(const FocusClaim&) const = default;
};

struct FocusAckMsg {
    int application = 0;
};

// An application wants the user to enter a text, or has ended that.
struct TextModeRequestMsg {
    int application = 0;
    bool on = false;
};

// To send these six, call the functions of focusRequests.h.
inline constexpr MessageKind<FocusRequestMsg> FOCUS_REQUEST{mtFOCUS, stFOCUSREQUEST};
inline constexpr MessageKind<FocusClaim> FOCUS_CLAIM{mtFOCUS, stFOCUSPRIORITY};
inline constexpr MessageKind<FocusClaim> FOCUS_PRIORITY_UPDATE{mtFOCUS, stFOCUSUPDATE};  // changes only the priority
inline constexpr MessageKind<FocusAckMsg> FOCUS_ACK{mtFOCUS, stFOCUSACK};                // the answer to FOCUS_SET
inline constexpr MessageKind<TextModeRequestMsg> TEXT_MODE_REQUEST{mtTEXTMODE, stTMREQUEST};
inline constexpr MessageKind<> TEXT_MODE_ACK{mtTEXTMODE, stTMACK};  // the answer to TEXT_MODE_WITHDRAWN

inline constexpr MessageKind<> TEXT_MODE_END{mtTEXTMODE, stTMEND};  // a call needs the dial pad: text entry must end

// The phone has registered with the call server, as a user or without one. The applications are told whose phone it is.
inline constexpr MessageKind<> LOGIN_COMPLETE{mtRASLOGIN};
// Means the same as LOGIN_COMPLETE, but the phone keeps its calls.
inline constexpr MessageKind<> LOGIN_RENEWED{mtRASLOGIN, stKEEPAPPEARANCES};
// "tPhone" has taken over the buttons of a new user, so the login is over.
inline constexpr MessageKind<> LOGIN_HANDLED{mtRASLOGIN, stLOGINHANDLED};
// Closes what the user has left open. Registration also sends this to applications: "tCallLog" then deletes its log.
inline constexpr MessageKind<> USER_LOGGED_OFF{mtLOCALKEYS, stUSERLOGOFF};
inline constexpr MessageKind<> CONTACTS_READY{mtCONTACTS, stCONTACTSREADY};  // nothing waits for it
// While the options restore the user's data, a FOCUS_REQUEST of UIAPP_WEB or UIAPP_REMOTEAPP cannot take their focus.
inline constexpr MessageKind<> RESTORE_STARTED{mtRESTORE, stRESTORESTART};
inline constexpr MessageKind<> RESTORE_ENDED{mtRESTORE, stRESTOREEND};
// The user has chosen to see how long the calls last, or no longer. The sender first notes that in
// CUIMgr::callTimerShown; by the message the display follows at once.
inline constexpr MessageKind<> CALL_TIMER_ON{mtCALLTIMER, stTIMERON};
inline constexpr MessageKind<> CALL_TIMER_OFF{mtCALLTIMER, stTIMEROFF};

// What a server may push to the phone.
enum class PushType {
    display = 0,    // a page for the browser
    topLine = 1,    // a text for the line at the top of the display
    audio = 2,      // sound in either direction: the server tells later which
    subscribe = 3,  // the phone is to tell the server its address again. It interrupts nobody, so nobody asks
    receive = 6,    // the phone plays sound
    transmit = 7,   // the phone sends the user's voice to the server
    multicast = 9,  // the phone plays sound that many phones get
};

// Asks whether a push may interrupt the user. pushQuestion.h has functions that send this and wait for the answer.
struct PushStateRequest {
    int answerQueue = 0;  // gets PUSH_ANSWER
    int seed = 0;         // the same number comes back in the answer
    PushType pushType = PushType::display;
    bool barge = false;  // the push may interrupt a call
};
inline constexpr MessageKind<PushStateRequest> PUSH_ASKS{mtPUSHADMISSION, stPUSHASK};  // a push has come
// The content of the push is loaded now.
inline constexpr MessageKind<PushStateRequest> PUSHED_CONTENT_ASKS{mtPUSHADMISSION, stPUSHASKCONTENT};

enum class PushAdmission {
    granted,
    deferred,  // a call or an editor needs the display now. A page can wait in the browser
    rejected,  // the sound is in use, or the login at a web page or the craft menu is open
    disabled,  // the setting PUSHCAP forbids this type, or permits it only with `barge`
};
struct PushAnswerMsg {
    int seed = 0;  // that of the request
    PushAdmission admission = PushAdmission::rejected;
};
inline constexpr MessageKind<PushAnswerMsg> PUSH_ANSWER{mtPUSHADMISSION, stPUSHANSWER};
