// The station lock: a locked phone closes contacts, call log, menu and browser, and does not open them. The call server
// locks it, or single sign-on together with the user's computer.
#pragma once

#include "core/messages/messageKind.h"

// lockStation() sends this to "tUIMgr", which then reads stationIsToBeLocked() and locks or unlocks the phone.
inline constexpr MessageKind<> STATION_LOCK_CHANGED{1001};

// `locked` false unlocks. Any task may call, and does not wait. Should the queue of "tUIMgr" be full, that task finds
// out by itself within a second.
void lockStation(bool locked);
bool stationIsToBeLocked();  // the `locked` of the last call of lockStation()
