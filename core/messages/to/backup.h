// Messages to "tBackupRestore".
#pragma once

#include "core/debug/phoneReport.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// --- These merge the server's file into the user's data, and upload the result to the backup server ---
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};                // the user sees progress and result
inline constexpr MessageKind<> BACK_UP_SILENTLY{mtBRREQUEST, stBRSILENT};  // the user sees only a failure
// The user has asked for the backup, and sees progress and result. It also replaces a file on the server that has
// twice been unreadable.
inline constexpr MessageKind<> BACK_UP_FOR_USER{mtBRREQUEST, stBRMANUAL};

// --- These fetch data, all but the menu from the backup server. The options get the answers (backupResults.h) ---
// After a login: merges the server's file into the data on the phone.
inline constexpr MessageKind<> RESTORE_USER_DATA{mtBRREQUEST, stBRRESTORE};
// The user has asked for the restore: the server's file replaces the data on the phone.
inline constexpr MessageKind<> RESTORE_FOR_USER{1004};
inline constexpr MessageKind<> FETCH_ADMIN_MENU{mtBRREQUEST, stBRADMINMENU};   // the site's own, from AMADMIN
inline constexpr MessageKind<> RETRIEVE_GREETINGS{mtBRREQUEST, stCCRETRIEVE};  // of the call-centre agent

// --- The others ---
// After a login: merges what the phone itself has kept from this user's earlier stays into the data on the phone. The
// only answer that can follow is USER_DATA_APPLIED.
inline constexpr MessageKind<> RETURN_DATA_ASIDE{1005};
// Stores the agent's greetings on the phone. With a backup server, merges them with the server's, and uploads the
// result.
inline constexpr MessageKind<> BACK_UP_GREETINGS{mtBRREQUEST, stCCBACKUP};
// Makes a report about the phone or its sound, for the maker, and uploads it to the backup server. If that fails, only
// PhoneReportKind::phone is stored on the flash.
inline constexpr MessageKind<PhoneReportKind> UPLOAD_REPORT{mtBRREQUEST, stBRREPORT};

// Sent at a log-off: closes the question for the login to the backup server, and drops the request that waits for it.
inline constexpr MessageKind<> STOP_ASKING_FOR_BACKUP_LOGIN{mtWEB, stABORTTRANSFER};
// Has the SNMP settings applied again, since the phone has learnt the time.
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};
