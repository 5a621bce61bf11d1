// Messages to "tUIMgr", which decides which application has the display and the keys ("the focus"). It also gets the
// keys, WENT_OFF_HOOK and WENT_ON_HOOK of application.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"

// An application requests the focus for itself or for another one. Applications are UiAppIds.
struct FocusRequestMsg {
    int requester = 0;
    int application = 0;   // the one to get the focus
    bool givesUp = false;  // the requester releases its focus; `application` is ignored
};

// An application requests the focus with a priority, such as a status screen that must cover the other applications. A
// FocusRequestMsg is a claim with the default priority, ScreenPriority::application.
struct FocusClaim {
    int application = 0;
    ScreenPriority priority = ScreenPriority::application;
    // The rest describes a screen of UIAPP_STATUSAPP. Other applications use the defaults.
    int keyMode = 0;               // which keys the screen gets: a StatusKeyMode
    bool dialOut = false;          // the user may dial. Some priorities always allow it: leavesDialPadToPhone()
    bool acceptsDialKeys = false;  // even with dialOut, the screen gets the dial keys while the phone is on hook
    bool craftAccess = true;       // the user may open the menu for administrators

    bool operator==(const FocusClaim&) const = default;
};

struct FocusAckMsg {
    int application = 0;
};

// An application starts or ends text entry.
struct TextModeRequestMsg {
    int application = 0;
    bool on = false;
};

// To send these six, use the functions in focusRequests.h.
inline constexpr MessageKind<FocusRequestMsg> FOCUS_REQUEST{mtFOCUS, stFOCUSREQUEST};
inline constexpr MessageKind<FocusClaim> FOCUS_CLAIM{mtFOCUS, stFOCUSPRIORITY};
inline constexpr MessageKind<FocusClaim> FOCUS_PRIORITY_UPDATE{mtFOCUS, stFOCUSUPDATE};  // changes only the priority
inline constexpr MessageKind<FocusAckMsg> FOCUS_ACK{mtFOCUS, stFOCUSACK};                // the reply to FOCUS_SET
inline constexpr MessageKind<TextModeRequestMsg> TEXT_MODE_REQUEST{mtTEXTMODE, stTMREQUEST};
inline constexpr MessageKind<> TEXT_MODE_ACK{mtTEXTMODE, stTMACK};  // the reply to TEXT_MODE_WITHDRAWN

inline constexpr MessageKind<> TEXT_MODE_END{mtTEXTMODE, stTMEND};  // a call needs the dial pad: text entry must end

// The phone has registered with the call server, with or without a user. The applications are then notified.
inline constexpr MessageKind<> LOGIN_COMPLETE{mtRASLOGIN};
// Like LOGIN_COMPLETE, but the phone keeps its calls.
inline constexpr MessageKind<> LOGIN_RENEWED{mtRASLOGIN, stKEEPAPPEARANCES};
// "tPhone" has set up the buttons of a new user, which completes the login.
inline constexpr MessageKind<> LOGIN_HANDLED{mtRASLOGIN, stLOGINHANDLED};
// The user has logged off: closes what they have left open. Registration also sends this to applications; "tCallLog"
// then deletes its log.
inline constexpr MessageKind<> USER_LOGGED_OFF{mtLOCALKEYS, stUSERLOGOFF};
inline constexpr MessageKind<> CONTACTS_READY{mtCONTACTS, stCONTACTSREADY};  // ignored
// While the options restore the user's data, a FOCUS_REQUEST of UIAPP_WEB or UIAPP_REMOTEAPP cannot take their focus.
inline constexpr MessageKind<> RESTORE_STARTED{mtRESTORE, stRESTORESTART};
inline constexpr MessageKind<> RESTORE_ENDED{mtRESTORE, stRESTOREEND};
// The user has switched the display of call durations on or off. The sender sets CUIMgr::callTimerShown first; the
// message updates the display at once.
inline constexpr MessageKind<> CALL_TIMER_ON{mtCALLTIMER, stTIMERON};
inline constexpr MessageKind<> CALL_TIMER_OFF{mtCALLTIMER, stTIMEROFF};

// What a server may push to the phone.
enum class PushType {
    display = 0,    // a page for the browser
    topLine = 1,    // a text for the line at the top of the display
    audio = 2,      // audio in either direction; the server specifies it later
    subscribe = 3,  // the server requests the phone's address again. Needs no PUSH_ADMISSION_REQUEST, since it
                    // interrupts nobody
    receive = 6,    // the phone plays audio
    transmit = 7,   // the phone sends the user's voice to the server
    multicast = 9,  // the phone plays multicast audio
};

// Asks whether a push may interrupt the user. The functions in pushQuestion.h send this and wait for the reply.
struct PushStateRequest {
    int answerQueue = 0;  // gets PUSH_ANSWER
    int seed = 0;         // any number; the reply repeats it, so that the sender can match them
    PushType pushType = PushType::display;
    bool barge = false;  // the push may interrupt a call
};
// A push has arrived, but its content has not been loaded yet.
inline constexpr MessageKind<PushStateRequest> PUSH_ADMISSION_REQUEST{mtPUSHADMISSION, stPUSHASK};
// The content of the push has been loaded.
inline constexpr MessageKind<PushStateRequest> PUSHED_CONTENT_ADMISSION_REQUEST{mtPUSHADMISSION, stPUSHASKCONTENT};

enum class PushAdmission {
    granted,
    deferred,  // a call or an editor needs the display now. A page can wait in the browser
    rejected,  // audio is in use, or the login at a web page or the craft menu is open
    disabled,  // the setting PUSHCAP forbids this type, or permits it only with `barge`
};
struct PushAnswerMsg {
    int seed = 0;  // copied from the request
    PushAdmission admission = PushAdmission::rejected;
};
inline constexpr MessageKind<PushAnswerMsg> PUSH_ANSWER{mtPUSHADMISSION, stPUSHANSWER};
