// Messages to "tBackupRestore".
#pragma once

#include "core/debug/phoneReport.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// "tBackupRestore" answers these to the options with the messages of backupResults.h.
inline constexpr MessageKind<> BACK_UP_SILENTLY{mtBRREQUEST, stBRSILENT};  // the user sees only a failure
// The user has asked: replaces even a file that cannot be read.
inline constexpr MessageKind<> BACK_UP_FOR_USER{mtBRREQUEST, stBRMANUAL};
// After a login: merges the user's data with those of the phone.
inline constexpr MessageKind<> RESTORE_USER_DATA{mtBRREQUEST, stBRRESTORE};
inline constexpr MessageKind<> RESTORE_FOR_USER{1004};   // the user's data replace those of the phone
inline constexpr MessageKind<> RETURN_DATA_ASIDE{1005};  // gives a returning user the data that the phone has kept
inline constexpr MessageKind<> FETCH_ADMIN_MENU{mtBRREQUEST, stBRADMINMENU};
inline constexpr MessageKind<> BACK_UP_GREETINGS{mtBRREQUEST, stCCBACKUP};
inline constexpr MessageKind<> RETRIEVE_GREETINGS{mtBRREQUEST, stCCRETRIEVE};
inline constexpr MessageKind<PhoneReportKind> UPLOAD_REPORT{mtBRREQUEST, stBRREPORT};

inline constexpr MessageKind<> ABORT_TRANSFER{mtWEB, stABORTTRANSFER};
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};
// The phone knows the time now, so the SNMP agent must restart.
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};
