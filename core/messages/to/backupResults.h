// Messages to "tOptionsApp", by which "tBackupRestore" answers each request of backup.h for a restore or a menu.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// It may have failed. Also answers RETRIEVE_GREETINGS.
inline constexpr MessageKind<> RESTORE_IS_OVER{mtBRSTATUS, stBRDONE};
inline constexpr MessageKind<> USER_DATA_APPLIED{1006};  // the options of the user are in force
// The phone has the administrator's menu. This may also come after a failure, when a later try has succeeded.
inline constexpr MessageKind<> ADMIN_MENU_DONE{mtBRSTATUS, stAMDONE};
inline constexpr MessageKind<> ADMIN_MENU_FAILED{mtBRSTATUS, stAMFAILED};  // also: there is no such menu
// Opens the greetings: the agent has none on the server, and has pressed "Create".
inline constexpr MessageKind<> CREATE_GREETING{mtBRSTATUS, stGREETINGCREATE};
