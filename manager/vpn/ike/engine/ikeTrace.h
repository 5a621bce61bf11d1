// Traces the messages between phone and gateway on the console, with LMM_PRIO_WIRE (moduleLogger.h). Of keys, hashes
// and passwords, only the payload's name is printed.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

// `sender` is "phone" or "gateway".
void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads);

// Returns a line with the names of all payloads, and then one for each transform of the proposals.
std::vector<std::string> readableLines(const Payloads& payloads);
