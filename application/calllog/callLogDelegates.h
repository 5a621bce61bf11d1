// What the call log asks the contacts.
#pragma once

#include "platform/delegates/delegate.h"

// False when the list of contacts is full, or the user may not change it.
inline Delegate<bool()> contactsTakeNewEntry{"contactsTakeNewEntry"};
