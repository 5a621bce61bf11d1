// The steps of a call. Each changes the call appearances of everybody in the call. Exchange::tellPhones then tells the
// phones.
#pragma once

#include "tools/callserver/station.h"

void beginDialling(Station& station, int appearance);
void ring(Station& station, int appearance, const Party& caller);
void answer(Station& station, int appearance);
void leaveCallInUse(Station& station);  // holds it if somebody has answered; otherwise ends it
void resume(Station& station, int appearance);

// `leg` is the appearance of a call that the user has made to transfer or confer another one, which waits meanwhile.
void transfer(Station& station, int leg);
void confer(Station& station, int leg);
void dropNewestParty(Station& station, int appearance);

void release(Station& station, int appearance);
void endCall(Station& station, int appearance);  // also switches the speaker off, unless another call waits
