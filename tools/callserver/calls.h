// The operations on calls. Each updates the call appearances of all parties; call Exchange::notifyPhones() afterwards
// to send the changes to the phones. `appearance` is an index into Station::appearances.
//
// A user has at most one active call: call leaveActiveCall() before beginDialling(), answer() and resume().
#pragma once

#include "tools/callserver/station.h"

void beginDialling(Station& station, int appearance);
void ring(Station& station, int appearance, const Party& caller);  // does not change the caller's appearance
void answer(Station& station, int appearance);
void leaveActiveCall(Station& station);  // holds the active call if it has been answered, and ends it otherwise
void resume(Station& station, int appearance);

// Transfers and conferences. The user has put a call on soft hold and made a second one. `leg` is the appearance of the
// second call, which must already have a far end; its `softHeld` is the appearance of the held call.

// Connects the far ends of both calls with each other. Does nothing if the held call is a conference.
void transfer(Station& station, int leg);
void confer(Station& station, int leg);  // joins both calls on the appearance `leg`, and releases the other appearance
void dropNewestParty(Station& station, int appearance);  // the call must be a conference

// Disconnects the user from the call. It continues without the user only if it is a conference that another user has
// set up. Does nothing if the appearance is idle.
void release(Station& station, int appearance);
void endCall(Station& station, int appearance);  // release(), and puts the phone on hook if it was the last call
