// Logs at the end of each call how well the tunnel has carried it. A call lasts from off hook to on hook.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();  // begins to count, if the tunnel is up; call it when the phone goes off hook
// Notes codec, losses and delays. Call it at each measurement, since the log gets average delays.
void vpn_set_call_codec(const CallQualityMsg& figures);
// Writes the line to the log, if the call began while the tunnel was up and took more than ten seconds. Call it when
// the phone goes on hook.
void CallEnded();
bool vpnCallIsUp();  // a call has begun while the tunnel was up, and has not ended
