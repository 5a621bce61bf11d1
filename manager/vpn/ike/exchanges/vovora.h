// The proprietary extensions of Vovora's gateways.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads vovoraVendorIds(const IsakmpSa& sa);  // empty for other gateways
Payloads vovoraKeepAlivePayloads();

// Only for Vovora's gateways: returns the outcome of phase 1 if the gateway refuses it with this notification, or
// std::nullopt if the notification has its standard meaning.
std::optional<Phase1Outcome> vovoraRefusal(const NotifyPayload& notify);

// Returns whether this is a keep-alive from the gateway, which the phone ignores: a quick mode message with a short
// hash.
bool isVovoraKeepAlive(const IsakmpSa& sa, const IsakmpBody& message);
