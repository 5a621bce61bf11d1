// Messages to "tOptionsApp" about data that "tBackupRestore" fetches or restores.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// A restore of the user's data or of an agent's greetings has ended, also by a failure. If it has failed for want of a
// login, another follows once the user has typed that. Other applications may take the display from the options again.
inline constexpr MessageKind<> RESTORE_IS_OVER{mtBRSTATUS, stBRDONE};
// The phone has applied data of the user from the server, also during a backup, or data that it had kept itself.
inline constexpr MessageKind<> USER_DATA_APPLIED{1006};
// The administrator's menu is on the phone: the options now show it. A later try may succeed, so this can also follow
// ADMIN_MENU_FAILED.
inline constexpr MessageKind<> ADMIN_MENU_DONE{mtBRSTATUS, stAMDONE};
// There is no such menu, or the phone could not get it. The options ignore this.
inline constexpr MessageKind<> ADMIN_MENU_FAILED{mtBRSTATUS, stAMFAILED};
// The agent has no greetings on the server, and has pressed "Create" on the notice that says so: opens the greetings.
inline constexpr MessageKind<> CREATE_GREETING{mtBRSTATUS, stGREETINGCREATE};
