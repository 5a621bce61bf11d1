// Logs at the end of each call how well the tunnel has carried it.
#pragma once

#include "core/messages/to/optionsFigures.h"

void vpn_call_stats_start();                             // a call begins: handset, headset or speaker is in use
void vpn_set_call_codec(const CallQualityMsg& figures);  // the present quality of the call
void CallEnded();                                        // writes the line to the log
bool vpnCallIsUp();
