// Closes the port on which servers push pages, texts and audio to the phone. It opens again when the phone has
// registered for a user.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> websCloseListen{"websCloseListen"};
