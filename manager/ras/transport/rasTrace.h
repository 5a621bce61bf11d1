// Writes a line of the trace for each RAS message: its name, its number and the reason of a refusal, and no secrets.
#pragma once

#include "platform/h323/messages/h225.h"
#include "platform/octets/octetReader.h"

enum class Speaker { PHONE, SERVER };
void trace(Speaker speaker, const h225::RasMessage& message);
// For a message that the phone cannot decode: its octets, so that another decoder can tell what is wrong with it.
void traceUnreadable(const char* protocol, OctetView message);
