// Messages to "tBackupRestore".
#pragma once

#include "core/debug/phoneReport.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The options hear how these end: backupResults.h.
inline constexpr MessageKind<> BACK_UP_SILENTLY{mtBRREQUEST, stBRSILENT};    // the top line tells only of a failure
inline constexpr MessageKind<> BACK_UP_FOR_USER{mtBRREQUEST, stBRMANUAL};    // even if his restore has failed
inline constexpr MessageKind<> RESTORE_USER_DATA{mtBRREQUEST, stBRRESTORE};  // after a login: what is new to the phone
inline constexpr MessageKind<> RESTORE_FOR_USER{1004};                       // all, in place of what the phone has
inline constexpr MessageKind<> RETURN_DATA_ASIDE{1005};  // the options are those of the user who has logged in
inline constexpr MessageKind<> FETCH_ADMIN_MENU{mtBRREQUEST, stBRADMINMENU};
inline constexpr MessageKind<> BACK_UP_GREETINGS{mtBRREQUEST, stCCBACKUP};
inline constexpr MessageKind<> RETRIEVE_GREETINGS{mtBRREQUEST, stCCRETRIEVE};
inline constexpr MessageKind<PhoneReportKind> UPLOAD_REPORT{mtBRREQUEST, stBRREPORT};

inline constexpr MessageKind<> ABORT_TRANSFER{mtWEB, stABORTTRANSFER};
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};  // the SNMP agent must start anew
