// What is said with the gateway, as one reads it: the console shows it once LMM.config asks for it (see LMM_PRIO_WIRE).
// Keys, proofs and passwords are only named.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads);

// All payloads in one line, and then each offer in one of its own.
std::vector<std::string> readableLines(const Payloads& payloads);
