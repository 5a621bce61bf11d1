// The station lock: contacts, call log, menu and browser are closed while the phone is locked. The call server locks
// it, or single sign-on together with the user's computer. A log-off unlocks it.
#pragma once

#include "core/messages/messageKind.h"

// lockStation() sends this to "tUIMgr", which then reads stationIsToBeLocked() and locks or unlocks the phone.
inline constexpr MessageKind<> STATION_LOCK_CHANGED{1001};

// `locked` false unlocks. Any task may call. It does not wait, and is obeyed even if a queue is full at first.
void lockStation(bool locked);
bool stationIsToBeLocked();  // the `locked` of the last call of lockStation()
