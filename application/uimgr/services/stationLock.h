// The station lock: contacts, call log, menu and browser are closed while the phone is locked. The call server locks
// the phone, or single sign-on does together with the user's computer. A log-off unlocks it.
#pragma once

#include "core/messages/messageKind.h"

// lockStation() sends this to "tUIMgr", which then reads stationIsToBeLocked() and locks or unlocks the phone.
inline constexpr MessageKind<> STATION_LOCK_CHANGED{1001};

// Locks or unlocks the phone. Thread-safe; does not block, and takes effect even if a queue is temporarily full.
void lockStation(bool locked);
bool stationIsToBeLocked();  // returns the `locked` of the last call of lockStation()
