// Logs at the end of each call how well the tunnel has carried it.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();                             // call it when the handset, headset or speaker is taken
void vpn_set_call_codec(const CallQualityMsg& figures);  // call it at each change of the call's codec, losses or delays
void CallEnded();                                        // writes the line to the log, unless the call was very short
bool vpnCallIsUp();                                      // a call has begun while the tunnel was up, and has not ended
