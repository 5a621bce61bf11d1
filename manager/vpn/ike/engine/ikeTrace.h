// Writes the messages between phone and gateway to the console in readable form, once LMM.config asks for it (see
// LMM_PRIO_WIRE). Keys, proofs and passwords are only named.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads);

// The first line names all payloads. Each offer follows in a line of its own.
std::vector<std::string> readableLines(const Payloads& payloads);
