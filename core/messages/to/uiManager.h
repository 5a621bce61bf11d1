// Messages to "tUIMgr", besides the keys, the hook and the station lock of application.h.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Sent by the calls of focusRequests.h.
inline constexpr MessageKind<FocusRequestMsg> FOCUS_REQUEST{mtFOCUS, stFOCUSREQUEST};
inline constexpr MessageKind<FocusPriorityMsg> FOCUS_CLAIM{mtFOCUS, stFOCUSPRIORITY};
inline constexpr MessageKind<FocusPriorityMsg> FOCUS_PRIORITY_UPDATE{mtFOCUS, stFOCUSUPDATE};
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
