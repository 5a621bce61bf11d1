// Messages to "tBackupRestore", which keeps the user's data on the backup server.
#pragma once

#include "core/debug/phoneReport.h"
#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// --- These merge the server's file into the user's data, and upload the result to the backup server ---
inline constexpr MessageKind<> BACK_UP_USER_DATA{mtBACKUP};                // shows progress and result
inline constexpr MessageKind<> BACK_UP_SILENTLY{mtBRREQUEST, stBRSILENT};  // shows only a failure
// Requested by the user: shows progress and result, and also replaces a server file that has been unreadable twice.
inline constexpr MessageKind<> BACK_UP_FOR_USER{mtBRREQUEST, stBRMANUAL};

// --- These fetch data, all but the menu from the backup server. The options get the results (backupResults.h) ---
// After a login: merges the server's file into the data on the phone.
inline constexpr MessageKind<> RESTORE_USER_DATA{mtBRREQUEST, stBRRESTORE};
// Requested by the user: the server's file replaces the data on the phone.
inline constexpr MessageKind<> RESTORE_FOR_USER{1004};
inline constexpr MessageKind<> FETCH_ADMIN_MENU{mtBRREQUEST, stBRADMINMENU};   // the site's own, at the URL AMADMIN
inline constexpr MessageKind<> RETRIEVE_GREETINGS{mtBRREQUEST, stCCRETRIEVE};  // of the call-centre agent

// --- The others ---
// After a login: merges the data that the phone itself has kept from this user's earlier logins into the current data.
// Needs no backup server. The only possible reply is USER_DATA_APPLIED.
inline constexpr MessageKind<> RESTORE_LOCAL_USER_DATA{1005};
// Stores the agent's greetings on the phone. With a backup server, merges them with the server's, and uploads the
// result.
inline constexpr MessageKind<> BACK_UP_GREETINGS{mtBRREQUEST, stCCBACKUP};
// Creates a report about the phone or its audio for the manufacturer, and uploads it to the backup server. If that
// fails, only PhoneReportKind::phone is saved in flash.
inline constexpr MessageKind<PhoneReportKind> UPLOAD_REPORT{mtBRREQUEST, stBRREPORT};

// Sent at log-off: closes the login prompt of the backup server, and cancels the request that waits for it.
inline constexpr MessageKind<> STOP_ASKING_FOR_BACKUP_LOGIN{mtWEB, stABORTTRANSFER};
// The phone has set its clock for the first time: applies the SNMP settings again.
inline constexpr MessageKind<> CLOCK_FIRST_SET{mtCLOCKSET};
