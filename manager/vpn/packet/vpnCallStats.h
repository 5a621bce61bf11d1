// Logs at the end of each call how well the tunnel has carried it.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();                             // a call begins: handset, headset or speaker is in use
void vpn_set_call_codec(const CallQualityMsg& figures);  // the call's codec, losses and delays, now and then
void CallEnded();                                        // writes the line to the log, unless the call was very short
bool vpnCallIsUp();                                      // a call has begun while the tunnel was up, and has not ended
