// Messages that only Vovora's gateways send or expect.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads vovoraVendorIds(const IsakmpSa& sa);  // empty for other gateways
Payloads vovoraKeepAlivePayloads();            // the content of the phone's keep-alive

// Only for Vovora's gateways: the outcome of a phase 1 that the gateway refuses by this notification. None: the
// notification means the same as from other gateways.
std::optional<Phase1Outcome> vovoraRefusal(const NotifyPayload& notify);

// The gateway's own keep-alive, which the phone ignores. It looks like a message of quick mode whose hash is too short.
bool isVovoraKeepAlive(const IsakmpSa& sa, const IsakmpBody& message);
