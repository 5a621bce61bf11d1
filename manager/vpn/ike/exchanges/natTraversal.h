// Finding out whether there is a NAT between the phone and the gateway (RFC 3947 and its drafts), and the vendor IDs by
// which each end says what it can do.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads ownVendorIds(const IsakmpSa& sa);
void noteVendorIds(IsakmpSa& sa, const Payloads& received);

// Both need the cookies and the hash to be agreed on. None when the gateway does not speak of NATs.
Payloads natDiscovery(const IsakmpSa& sa);
// Moves the SA to port 4500 if there is a NAT at either end.
void noteNatDiscovery(IsakmpSa& sa, const Payloads& received);
