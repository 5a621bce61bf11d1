// Delegates of the call log that the contacts bind.
#pragma once

#include "platform/delegates/delegate.h"

// Returns false if the list of contacts is full, or if the user may not change it.
inline Delegate<bool()> contactsTakeNewEntry{"contactsTakeNewEntry"};
