// Notes for each call how well the tunnel has carried it: a line for the administrator, when it is over.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();                             // a transducer is in use
void vpn_set_call_codec(const CallQualityMsg& figures);  // the present ones
void CallEnded();
bool vpnCallIsUp();
