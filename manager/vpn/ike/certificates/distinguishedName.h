// Converts a name of a certificate from text, such as "cn=phone, o=Corp", to DER.
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"

// The parts get the order that gateways want. Of each kind only the first counts, and unknown ones are left out. If no
// country is given, it is the United States. A text with neither a common name nor a user id gives the DER of an empty
// name. None: a part has a value that certificates do not allow, such as a country of three letters.
std::optional<Octets> pkiASCIItoDER(const std::string& text);
