// The steps of network set-up that belong to the VPN. All answer `done`, and do nothing when the phone has no VPN.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadVpnSettings();  // reads the settings of the VPN
NetSetupResult buildVpnTunnel();   // builds the tunnel for all later steps, however long that takes
// If OCSP is on, asks the responder about the gateway's certificates. While it does not accept them, ends the tunnel,
// builds another and asks again.
NetSetupResult checkVpnGateway();
// Checks the gateway as checkVpnGateway() does, if the scripts have switched OCSP on since then. From now on another
// task watches and mends the tunnel.
NetSetupResult keepVpnTunnel();

void endVpnTunnel();  // call it before all steps begin again, while the phone still has its address
