// Messages to "tOptionsApp".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The options draw their page anew after every message. Most of these messages have no other effect.

// The call server has changed what the user may do.
inline constexpr MessageKind<> OPTION_BITS_CHANGED{mtRESTORE, stOPTIONBITS};

// The call manager sends these.
inline constexpr MessageKind<> CALL_RINGS{1001};  // ends a test of the network, and the question whether to log out
inline constexpr MessageKind<> RINGING_CALL_GONE{1002};  // a button that rang is free again: nobody has answered here
inline constexpr MessageKind<bool> ALL_CALLS_IDLE{mtRESTORE, stCALLSIDLE};  // false: there is a call
// Gets the greetings of the call-centre agent who has just logged in, also from the backup server.
inline constexpr MessageKind<> LOAD_AGENT_GREETINGS{mtRESTORE, stCCRETRIEVE};
// The call server has taken away the button with this index.
inline constexpr MessageKind<int> BUTTON_WITHDRAWN{mtRESTORE, stBUTTONGONE};
