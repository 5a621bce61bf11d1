// Messages to "tOptionsApp" about data that "tBackupRestore" fetches or restores.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// A restore of the user's data or of an agent's greetings has ended or failed. If it failed because the server requires
// a login, this is sent again after the login. Other applications may now take the focus from the options.
inline constexpr MessageKind<> RESTORE_IS_OVER{mtBRSTATUS, stBRDONE};
// The phone has applied user data from the server, possibly during a backup, or data that it had kept itself.
inline constexpr MessageKind<> USER_DATA_APPLIED{1006};
// The administrator's menu has been fetched, and the options now show it. This can also follow ADMIN_MENU_FAILED, since
// a later attempt may succeed.
inline constexpr MessageKind<> ADMIN_MENU_DONE{mtBRSTATUS, stAMDONE};
// The server has no such menu, or the phone could not fetch it. The options ignore this.
inline constexpr MessageKind<> ADMIN_MENU_FAILED{mtBRSTATUS, stAMFAILED};
// The agent has no greetings on the server, and has pressed "Create" on the notice that says so: opens the greetings.
inline constexpr MessageKind<> CREATE_GREETING{mtBRSTATUS, stGREETINGCREATE};
