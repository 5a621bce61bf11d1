// Messages of "tBackupRestore" to "tOptionsApp": one for each restore and each menu that it was asked for.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> RESTORE_IS_OVER{mtBRSTATUS, stBRDONE};  // well or not; also that of the greetings
inline constexpr MessageKind<> USER_DATA_APPLIED{1006};
inline constexpr MessageKind<> ADMIN_MENU_DONE{mtBRSTATUS, stAMDONE};
inline constexpr MessageKind<> ADMIN_MENU_FAILED{mtBRSTATUS, stAMFAILED};
inline constexpr MessageKind<> CREATE_GREETING{mtBRSTATUS, stGREETINGCREATE};  // the agent has none, and wants one
