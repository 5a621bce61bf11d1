// Messages of "tBackupRestore" to "tOptionsApp": one for each request that it has carried out.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> TRANSFER_DONE{mtBRSTATUS, stBRDONE};  // of the user's data, or the greetings' retrieval
inline constexpr MessageKind<> TRANSFER_FAILED{mtBRSTATUS, stBRFAILED};
inline constexpr MessageKind<> ADMIN_MENU_DONE{mtBRSTATUS, stAMDONE};
inline constexpr MessageKind<> ADMIN_MENU_FAILED{mtBRSTATUS, stAMFAILED};
inline constexpr MessageKind<> CREATE_GREETING{mtBRSTATUS, stGREETINGCREATE};  // the agent has none, and wants one
