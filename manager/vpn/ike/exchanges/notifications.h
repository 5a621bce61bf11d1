// The notifications that more than one exchange sends.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Octets cookiesOf(const IsakmpSa& sa);  // they serve as its SPI
NotifyPayload initialContactOf(const IsakmpSa& sa);
