// Finds out in phase 1 whether a NAT lies between phone and gateway (RFC 3947 and its drafts). Each end names the kinds
// of NAT traversal that it knows by vendor IDs.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

// All vendor IDs for the phone's message, also those that have nothing to do with NAT.
Payloads ownVendorIds(const IsakmpSa& sa);
void recordVendorIds(IsakmpSa& sa, const Payloads& received);  // stores in sa.nat which kinds both ends know

// Then each end sends hashes of both addresses. A NAT changes an address, so its hash is wrong. Call these once cookies
// and hash algorithm are agreed on.
Payloads natDiscovery(const IsakmpSa& sa);  // the phone's hashes; empty if the ends have no kind in common
// Stores in sa.nat which end is behind a NAT. Also changes sa.path to port 4500 if there is a NAT, both ends support
// that port and the phone has begun phase 1. If the gateway has begun it, the gateway changes first.
void handleNatDiscovery(IsakmpSa& sa, const Payloads& received);
