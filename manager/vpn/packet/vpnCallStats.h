// Logs statistics about the tunnel at the end of each call. A call lasts from off hook to on hook.
#pragma once

#include "core/messages/to/optionsStatistics.h"

void vpn_call_stats_start();  // starts the statistics if the tunnel is up; call when the phone goes off hook
// Records codec, losses and delays. Call for each measurement, since the log has the average delays.
void vpn_set_call_codec(const CallQualityMsg& measurement);
// Logs the statistics if the call began while the tunnel was up and took more than ten seconds. Call when the phone
// goes on hook.
void CallEnded();
bool vpnCallIsUp();  // whether a call has begun while the tunnel was up, and has not ended
