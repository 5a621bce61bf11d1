// Parts of messages that several exchanges send.
#pragma once

#include "manager/vpn/ike/engine/isakmpSa.h"

Octets cookiesOf(const IsakmpSa& sa);                // both cookies: they name a phase 1 in notifications and deletions
NotifyPayload initialContactOf(const IsakmpSa& sa);  // tells the gateway to drop all older SAs of this phone
