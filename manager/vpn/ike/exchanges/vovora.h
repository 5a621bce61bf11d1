// What only Vovora's gateways say and want to hear.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Payloads vovoraVendorIds(const IsakmpSa& sa);  // none for other gateways
