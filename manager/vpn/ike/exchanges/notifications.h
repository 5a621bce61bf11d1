// Parts of notifications and deletes.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Octets cookiesOf(const IsakmpSa& sa);  // both cookies, which are the SPI of a phase 1 SA
NotifyPayload initialContactOf(const IsakmpSa& sa);
