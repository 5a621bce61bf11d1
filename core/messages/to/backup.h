// Messages to "tBackupRestore".
#pragma once

#include "core/debug/phoneReport.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// --- These upload the user's data to the backup server ---
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};                // the user sees progress and result
inline constexpr MessageKind<> BACK_UP_SILENTLY{mtBRREQUEST, stBRSILENT};  // the user sees only a failure
// The user has asked for it. Replaces even a file on the server that cannot be read.
inline constexpr MessageKind<> BACK_UP_FOR_USER{mtBRREQUEST, stBRMANUAL};

// --- These fetch data. The answers are the messages of backupResults.h, to the options ---
// After a login: merges the user's data with those of the phone.
inline constexpr MessageKind<> RESTORE_USER_DATA{mtBRREQUEST, stBRRESTORE};
inline constexpr MessageKind<> RESTORE_FOR_USER{1004};  // the user's data replace those of the phone
// Gives a returning user the data that the phone has kept. This fetches nothing from the server, and has no answer.
inline constexpr MessageKind<> RETURN_DATA_ASIDE{1005};
inline constexpr MessageKind<> FETCH_ADMIN_MENU{mtBRREQUEST, stBRADMINMENU};   // that an administrator has made
inline constexpr MessageKind<> RETRIEVE_GREETINGS{mtBRREQUEST, stCCRETRIEVE};  // the recordings of a call-centre agent

inline constexpr MessageKind<> BACK_UP_GREETINGS{mtBRREQUEST, stCCBACKUP};  // uploads the agent's recordings
// Makes a report about the phone or its sound, for the maker, and uploads it to the backup server.
inline constexpr MessageKind<PhoneReportKind> UPLOAD_REPORT{mtBRREQUEST, stBRREPORT};

// Drops a request that waits until the user has typed the login for the backup server. A running transfer goes on.
inline constexpr MessageKind<> ABORT_TRANSFER{mtWEB, stABORTTRANSFER};
// Restarts the SNMP agent, since the phone has learnt the time.
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};
