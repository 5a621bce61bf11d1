// Messages to "tUIMgr", besides the keys, the hook and the station lock of application.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "core/messages/screenPriority.h"

struct FocusRequestMsg {
    int requester = 0;
    int application = 0;   // that is to have the screen
    bool givesUp = false;  // the requester does, and names none
};

struct FocusClaim {
    int application = 0;
    ScreenPriority priority = ScreenPriority::application;
    int keyMode = 0;  // the rest describes the status screen in front
    bool dialOut = false;
    bool takesDialKeys = false;
    bool craftAccess = true;

    bool operator==(const FocusClaim&) const = default;
};

struct FocusAckMsg {
    int application = 0;
};

struct TextModeRequestMsg {
    int application = 0;
    bool on = false;
};

// Sent by the calls of focusRequests.h.
inline constexpr MessageKind<FocusRequestMsg> FOCUS_REQUEST{mtFOCUS, stFOCUSREQUEST};
inline constexpr MessageKind<FocusClaim> FOCUS_CLAIM{mtFOCUS, stFOCUSPRIORITY};
inline constexpr MessageKind<FocusClaim> FOCUS_PRIORITY_UPDATE{mtFOCUS, stFOCUSUPDATE};
inline constexpr MessageKind<FocusAckMsg> FOCUS_ACK{mtFOCUS, stFOCUSACK};
inline constexpr MessageKind<TextModeRequestMsg> TEXT_MODE_REQUEST{mtTEXTMODE, stTMREQUEST};
inline constexpr MessageKind<> TEXT_MODE_ACK{mtTEXTMODE, stTMACK};
inline constexpr MessageKind<> TEXT_MODE_END{mtTEXTMODE, stTMEND};

inline constexpr MessageKind<> LOGIN_COMPLETE{mtRASLOGIN};
inline constexpr MessageKind<> LOGIN_RENEWED{mtRASLOGIN, stKEEPAPPEARANCES};  // registered again: the calls stay
inline constexpr MessageKind<> LOGIN_HANDLED{mtRASLOGIN,
                                             stLOGINHANDLED};  // the phone knows the buttons of the new user
inline constexpr MessageKind<> USER_LOGGED_OFF{mtLOCALKEYS, stUSERLOGOFF};
inline constexpr MessageKind<> CONTACTS_READY{mtCONTACTS, stCONTACTSREADY};
inline constexpr MessageKind<> RESTORE_STARTED{mtRESTORE, stRESTORESTART};
inline constexpr MessageKind<> RESTORE_ENDED{mtRESTORE, stRESTOREEND};
inline constexpr MessageKind<> CALL_TIMER_ON{mtCALLTIMER, stTIMERON};
inline constexpr MessageKind<> CALL_TIMER_OFF{mtCALLTIMER, stTIMEROFF};

// What a server may push to the phone.
enum class PushType { display = 0, topLine = 1, audio = 2, subscribe = 3, receive = 6, transmit = 7, multicast = 9 };

// Whether it may interrupt the user. Most ask by the calls of pushQuestion.h, which wait for the answer.
struct PushStateRequest {
    int answerQueue = 0;
    int seed = 0;  // comes back in the answer
    PushType pushType = PushType::display;
    bool barge = false;
};
inline constexpr MessageKind<PushStateRequest> PUSH_ASKS{mtPUSHADMISSION, stPUSHASK};
inline constexpr MessageKind<PushStateRequest> PUSHED_CONTENT_ASKS{mtPUSHADMISSION, stPUSHASKCONTENT};

enum class PushAdmission { granted, deferred, rejected, disabled };
struct PushAnswerMsg {
    int seed = 0;
    PushAdmission admission = PushAdmission::rejected;
};
inline constexpr MessageKind<PushAnswerMsg> PUSH_ANSWER{mtPUSHADMISSION, stPUSHANSWER};
