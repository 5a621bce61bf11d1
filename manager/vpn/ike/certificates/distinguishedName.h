// Converts a distinguished name from text, such as "cn=phone, o=Corp", to DER.
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"

// Writes the attributes in the order that gateways expect, only the first one of each type, and without unknown ones.
// The default country is "us". Without a common name or user ID, the result is an empty name. Returns std::nullopt if
// an attribute has an invalid value, such as a country of three letters.
std::optional<Octets> pkiASCIItoDER(const std::string& text);
