// Messages to "tOptionsApp".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The call server has changed what the user may do.
inline constexpr MessageKind<> OPTION_BITS_CHANGED{mtRESTORE, stOPTIONBITS};

// The call manager sends these.
inline constexpr MessageKind<> CALL_RINGS{1001};         // a running test of the network must end
inline constexpr MessageKind<> RINGING_CALL_GONE{1002};  // it was answered, or the caller has hung up
inline constexpr MessageKind<bool> ALL_CALLS_IDLE{mtRESTORE, stCALLSIDLE};  // false: there is a call
// A call-centre agent has logged in whose greetings the phone does not have.
inline constexpr MessageKind<> NEW_AGENT_LOGGED_IN{mtRESTORE, stCCRETRIEVE};
// The index of a button that the server has taken away: its label cannot be edited any more.
inline constexpr MessageKind<int> BUTTON_WITHDRAWN{mtRESTORE, stBUTTONGONE};
