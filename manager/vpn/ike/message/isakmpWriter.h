// Writes the messages of IKE.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

uint8_t numberOf(const Payload& payload);  // a PayloadNumber

Octets bodyOctets(const Payloads& payloads);
Octets contentOctets(const Payload& payload);  // without the payload's own header

// `body` may be encrypted already; `header` must then say so.
Octets messageOctets(const IsakmpHeader& header, uint8_t firstPayload, OctetView body);
