// Messages that only Vovora's gateways send or expect.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads vovoraVendorIds(const IsakmpSa& sa);  // empty for other gateways
Payloads vovoraKeepAlivePayloads();

// The outcome, if the gateway refuses a phase 1 by this notification. None: it does not.
std::optional<Phase1Outcome> vovoraRefusal(const NotifyPayload& notify);

// The gateway's own keep-alive. It looks like a message of quick mode whose hash is too short.
bool isVovoraKeepAlive(const IsakmpSa& sa, const IsakmpBody& message);
