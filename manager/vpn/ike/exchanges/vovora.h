// What only Vovora's gateways say and want to hear.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads vovoraVendorIds(const IsakmpSa& sa);  // none for other gateways
Payloads vovoraKeepAlivePayloads();            // an offer of nothing

// Why it ends a phase 1 before it is done. None: the notification says nothing of the kind.
std::optional<Phase1Outcome> vovoraRefusal(const NotifyPayload& notify);

// Its own keep-alive looks like quick mode with a proof that is too short.
bool isVovoraKeepAlive(const IsakmpSa& sa, const IsakmpBody& message);
