// Logs at the end of each call how well the tunnel has carried it.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();  // begins to count, if the tunnel is up; call it when the phone goes off hook
void vpn_set_call_codec(
    const CallQualityMsg& figures);  // notes the call's codec, losses and delays; call it when they change
void CallEnded();                    // writes the line to the log, unless the call was very short
bool vpnCallIsUp();                  // a call has begun while the tunnel was up, and has not ended
