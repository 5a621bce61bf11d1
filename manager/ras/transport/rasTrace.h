// Traces RAS messages, one line each, with the type, the sequence number and the reject reason, but without secrets.
#pragma once

#include "platform/h323/messages/h225.h"
#include "platform/octets/octetReader.h"

enum class Sender { PHONE, SERVER };
void trace(Sender sender, const h225::RasMessage& message);
// Traces the octets of a message that the phone cannot decode, for analysis with another decoder.
void traceUndecodable(const char* protocol, OctetView message);
