// Writes the messages between phone and gateway to the console in readable form. Does nothing unless the phone's file
// "LMM.config" sets the VPN's log level to LMM_PRIO_WIRE. Keys, proofs and passwords are only named.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

// `sender` is "phone" or "gateway".
void traceIke(const char* sender, ExchangeType exchange, const Payloads& payloads);

// The first line names all payloads. Each offer follows in a line of its own.
std::vector<std::string> readableLines(const Payloads& payloads);
