// Notifications that several exchanges send.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Octets cookiesOf(const IsakmpSa& sa);                // both cookies, by which notifications name a phase 1
NotifyPayload initialContactOf(const IsakmpSa& sa);  // tells the gateway to drop all older SAs of this phone
