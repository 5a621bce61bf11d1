// Closes the port on which servers push pages, texts and sound to the phone. The port opens again once the phone has
// registered for a user.
#pragma once

#include "platform/delegates/delegate.h"

inline Delegate<void()> websCloseListen{"websCloseListen"};
