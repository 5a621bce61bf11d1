// The steps of a call. Each changes the appearances at all its ends; Exchange::tellPhones makes it known.
#pragma once

#include "tools/callserver/station.h"

void beginDialling(Station& station, int appearance);
void ring(Station& station, int appearance, const Party& caller);
void answer(Station& station, int appearance);
void leaveCallInUse(Station& station);  // held if it is a conversation, else given up
void resume(Station& station, int appearance);

// Of a leg that has reached its party, with the call that waits for it.
void transfer(Station& station, int leg);
void confer(Station& station, int leg);
void dropNewestParty(Station& station, int appearance);

void release(Station& station, int appearance);
void endCall(Station& station, int appearance);  // the same, and the speaker goes off unless another call waits
