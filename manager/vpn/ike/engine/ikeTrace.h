// Traces the messages between phone and gateway on the console, with LMM_PRIO_WIRE (moduleLogger.h). Of keys, hashes
// and passwords, only the payload's name is printed.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

// `sender` is "phone" or "gateway".
void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads);

// Traces the octets of a message from the gateway that the phone cannot decode. Pass the message as received, not
// decrypted, since its payloads may contain secrets.
void traceUndecodable(OctetView message);

// Returns a line with the names of all payloads, and then one for each transform of the proposals.
std::vector<std::string> readableLines(const Payloads& payloads);
