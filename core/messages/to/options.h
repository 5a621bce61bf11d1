// Messages to "tOptionsApp".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> OPTION_BITS_CHANGED{mtRESTORE, stOPTIONBITS};  // by the call server
