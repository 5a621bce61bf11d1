// Messages to "tOptionsApp".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> OPTION_BITS_CHANGED{mtRESTORE, stOPTIONBITS};  // by the call server

// From the call manager.
inline constexpr MessageKind<> CALL_RINGS{1001};  // a test of the network gives way to it
inline constexpr MessageKind<> RINGING_CALL_GONE{1002};
inline constexpr MessageKind<bool> ALL_CALLS_IDLE{mtRESTORE, stCALLSIDLE};
inline constexpr MessageKind<> NEW_AGENT_LOGGED_IN{mtRESTORE, stCCRETRIEVE};  // the greetings are not his
inline constexpr MessageKind<int> BUTTON_WITHDRAWN{mtRESTORE,
                                                   stBUTTONGONE};  // by its index: its label is not to be edited
