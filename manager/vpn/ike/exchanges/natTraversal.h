// Finds out in phase 1 whether a NAT lies between phone and gateway (RFC 3947 and its drafts). Each end names the kinds
// of NAT traversal that it knows by vendor IDs.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads ownVendorIds(const IsakmpSa& sa);
void noteVendorIds(IsakmpSa& sa, const Payloads& received);

// Both need an SA whose cookies and hash are agreed on.
Payloads natDiscovery(const IsakmpSa& sa);  // empty if the gateway knows no NAT traversal
// Moves the SA to port 4500 if one end is behind a NAT.
void noteNatDiscovery(IsakmpSa& sa, const Payloads& received);
