// Writes the messages of IKE.
#pragma once

#include "manager/vpn/ike/message/isakmpMessage.h"

uint8_t numberOf(const Payload& payload);  // a IsakmpPayloadType

Octets bodyOctets(const Payloads& payloads);   // not encrypted; each payload has its own header
Octets contentOctets(const Payload& payload);  // without the payload's own header

// The whole message. `firstPayload` is the number of the first payload in `body`. If `body` is encrypted,
// `header.encrypted` must be true.
Octets messageOctets(const IsakmpHeader& header, uint8_t firstPayload, OctetView body);
