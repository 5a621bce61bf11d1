// Negotiation of NAT traversal in phase 1 (RFC 3947 and its drafts). Each end announces the versions that it supports
// by vendor IDs, and then sends hashes of both addresses (NAT-D payloads). A NAT changes an address, so its hash
// differs.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

// Returns all vendor IDs that the phone sends, not only those for NAT traversal.
Payloads ownVendorIds(const IsakmpSa& sa);
void recordVendorIds(IsakmpSa& sa, const Payloads& received);  // stores in sa.nat which versions both ends support

// Call these when cookies and hash algorithm are negotiated.
Payloads natDiscovery(const IsakmpSa& sa);  // the phone's NAT-D payloads; empty if no version is supported by both ends
// Stores in sa.nat which end is behind a NAT. Also moves sa.path to port 4500 if there is a NAT, both ends support that
// port and the phone is the initiator. As the responder, the phone follows when the gateway has moved.
void handleNatDiscovery(IsakmpSa& sa, const Payloads& received);
