// Messages to "tOptionsApp", the menu with the user's options.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The options redraw their page after every message. Most of these messages have no other effect.

// The call server has changed the user's permissions.
inline constexpr MessageKind<> OPTION_BITS_CHANGED{mtRESTORE, stOPTIONBITS};

// The call manager sends these.
inline constexpr MessageKind<> CALL_RINGS{1001};         // ends a network test, and closes the log-out prompt
inline constexpr MessageKind<> RINGING_CALL_GONE{1002};  // a call has stopped ringing without an answer at this phone
inline constexpr MessageKind<bool> ALL_CALLS_IDLE{mtRESTORE, stCALLSIDLE};  // false: there is a call
// Loads the greetings of the call-centre agent who has just logged in, also from the backup server.
inline constexpr MessageKind<> LOAD_AGENT_GREETINGS{mtRESTORE, stCCRETRIEVE};
// The call server has removed the button with this index.
inline constexpr MessageKind<int> BUTTON_WITHDRAWN{mtRESTORE, stBUTTONGONE};
