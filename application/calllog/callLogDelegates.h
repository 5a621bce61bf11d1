// Functions of the contacts that the call log needs, but may not include (platform/delegates/delegate.h).
#pragma once

#include "platform/delegates/delegate.h"

// Returns false if the list of contacts is full, or if the user may not change it.
inline Delegate<bool()> mayAddContact{"mayAddContact"};
