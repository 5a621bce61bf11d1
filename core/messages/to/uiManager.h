// Messages to "tUIMgr", which decides which application has the display and the keys ("the focus"). It also gets the
// keys, the hook and the station lock of application.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"

// An application wants another one, or itself, to have the focus. Applications are UiAppIds.
struct FocusRequestMsg {
    int requester = 0;
    int application = 0;   // that must get the focus
    bool givesUp = false;  // the requester gives its focus back, and `application` is ignored
};

// What decides about the focus. The last four describe a status screen, and are not used for other applications.
struct FocusClaim {
    int application = 0;
    ScreenPriority priority = ScreenPriority::application;
    int keyMode = 0;             // a StatusKeyMode
    bool dialOut = false;        // the user may lift the handset and dial
    bool takesDialKeys = false;  // the screen itself wants the dial keys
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

// Do not send these yourself: the functions of focusRequests.h do.
inline constexpr MessageKind<FocusRequestMsg> FOCUS_REQUEST{mtFOCUS, stFOCUSREQUEST};
inline constexpr MessageKind<FocusClaim> FOCUS_CLAIM{mtFOCUS, stFOCUSPRIORITY};
inline constexpr MessageKind<FocusClaim> FOCUS_PRIORITY_UPDATE{mtFOCUS, stFOCUSUPDATE};
inline constexpr MessageKind<FocusAckMsg> FOCUS_ACK{mtFOCUS, stFOCUSACK};
inline constexpr MessageKind<TextModeRequestMsg> TEXT_MODE_REQUEST{mtTEXTMODE, stTMREQUEST};
inline constexpr MessageKind<> TEXT_MODE_ACK{mtTEXTMODE, stTMACK};
inline constexpr MessageKind<> TEXT_MODE_END{mtTEXTMODE, stTMEND};

inline constexpr MessageKind<> LOGIN_COMPLETE{mtRASLOGIN};
// The same user is registered again, and the calls stay.
inline constexpr MessageKind<> LOGIN_RENEWED{mtRASLOGIN, stKEEPAPPEARANCES};
inline constexpr MessageKind<> LOGIN_HANDLED{mtRASLOGIN, stLOGINHANDLED};  // the buttons of the new user are known
inline constexpr MessageKind<> USER_LOGGED_OFF{mtLOCALKEYS, stUSERLOGOFF};
inline constexpr MessageKind<> CONTACTS_READY{mtCONTACTS, stCONTACTSREADY};  // those of a new user are loaded
inline constexpr MessageKind<> RESTORE_STARTED{mtRESTORE, stRESTORESTART};
inline constexpr MessageKind<> RESTORE_ENDED{mtRESTORE, stRESTOREEND};
inline constexpr MessageKind<> CALL_TIMER_ON{mtCALLTIMER, stTIMERON};
inline constexpr MessageKind<> CALL_TIMER_OFF{mtCALLTIMER, stTIMEROFF};

// What a server may push to the phone.
enum class PushType { display = 0, topLine = 1, audio = 2, subscribe = 3, receive = 6, transmit = 7, multicast = 9 };

// Asks whether a push may interrupt the user. The functions of pushQuestion.h send this and wait for the answer.
struct PushStateRequest {
    int answerQueue = 0;  // gets PUSH_ANSWER
    int seed = 0;         // the same number comes back in the answer
    PushType pushType = PushType::display;
    bool barge = false;  // the push may interrupt a call
};
inline constexpr MessageKind<PushStateRequest> PUSH_ASKS{mtPUSHADMISSION, stPUSHASK};
inline constexpr MessageKind<PushStateRequest> PUSHED_CONTENT_ASKS{mtPUSHADMISSION, stPUSHASKCONTENT};

enum class PushAdmission {
    granted,
    deferred,
    rejected,
    disabled
};  // deferred: accepted, but must not take the display now
struct PushAnswerMsg {
    int seed = 0;
    PushAdmission admission = PushAdmission::rejected;
};
inline constexpr MessageKind<PushAnswerMsg> PUSH_ANSWER{mtPUSHADMISSION, stPUSHANSWER};
