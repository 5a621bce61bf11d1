// The steps of network set-up that belong to the VPN. They do nothing when the phone has no VPN.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadVpnSettings();  // reads the settings of the VPN
NetSetupResult buildVpnTunnel();   // all later steps reach their servers through the tunnel
NetSetupResult checkVpnGateway();  // asks the OCSP responder whether the gateway's certificate has been revoked
NetSetupResult keepVpnTunnel();    // from now on another task watches the tunnel and mends it

void endVpnTunnel();  // call it before all steps begin again, while the phone still has its address
