// Writes the messages of IKE.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

uint8_t numberOf(const Payload& payload);  // by which it is announced

Octets bodyOctets(const Payloads& payloads);
Octets contentOctets(const Payload& payload);  // without the header of every payload

// The body may be encrypted; the header then says so.
Octets messageOctets(const IsakmpHeader& header, uint8_t firstPayload, OctetView body);
