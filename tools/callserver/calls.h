// The steps of a call. Each changes the call appearances of everybody in the call. Exchange::notifyPhones then tells
// the phones. `appearance` is an index in Station::appearances.
//
// A user has one call in use at most: call leaveCallInUse() before beginDialling(), answer() and resume().
#pragma once

#include "tools/callserver/station.h"

void beginDialling(Station& station, int appearance);
void ring(Station& station, int appearance, const Party& caller);  // leaves the caller's own appearance as it is
void answer(Station& station, int appearance);
void leaveCallInUse(Station& station);          // holds it if somebody has answered; otherwise ends it
void resume(Station& station, int appearance);  // takes a held call off hold

// The user has made a new call to transfer or confer an older one. `leg` is the appearance of the new call, which must
// have another party already. There `softHeld` names the appearance of the older call, which waits.

// Connects the other parties of both calls with each other. Nothing happens when the older call is a conference.
void transfer(Station& station, int leg);
void confer(Station& station, int leg);  // joins both calls on the appearance `leg`, and frees the other appearance
void dropNewestParty(Station& station, int appearance);  // the call must be a conference

// The user leaves the call. The others go on if they are in a conference that somebody else has made. Nothing happens
// without a call.
void release(Station& station, int appearance);
void endCall(Station& station, int appearance);  // release(), and switches the speaker off if no other call is left
