// Traces messages that the phone cannot decode.
#pragma once

#include "core/log/moduleLogger.h"
#include "platform/octets/octetReader.h"

// Prints all octets with LMM_PRIO_WIRE, for another decoder to find the fault. `sender` is "server", for example. Pass
// the message as received: never one that the phone has decrypted.
void traceUndecodable(LMM_ModuleId module, const char* sender, const char* protocol, OctetView message);
