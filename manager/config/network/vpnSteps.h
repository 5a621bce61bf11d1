// The steps of network setup for the VPN. All return `done`, and do nothing if the phone has no VPN.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadVpnSettings();
NetSetupResult buildVpnTunnel();  // builds the tunnel for all later steps; waits for it indefinitely
// If OCSP is enabled, asks the responder about the gateway's certificates. While these are not accepted, closes the
// tunnel, builds another and asks again.
NetSetupResult checkVpnGateway();
// Repeats checkVpnGateway(), in case the scripts have enabled OCSP since then. From now on another task monitors the
// tunnel and restores it.
NetSetupResult keepVpnTunnel();

void endVpnTunnel();  // call before all steps start again, while the phone still has its address
