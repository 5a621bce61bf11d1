// The names in certificates, as an identity is typed: "cn=phone, o=Corp".
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"

// In DER, in the order that gateways want; without a country it is the United States. A text without a common name or a
// user's makes an empty name. None: it cannot be a name.
std::optional<Octets> pkiASCIItoDER(const std::string& text);
