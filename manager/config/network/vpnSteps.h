// The steps of network set-up that belong to the VPN.
#pragma once

#include "manager/config/network/networkSetup.h"

NetSetupResult loadVpnSettings();
NetSetupResult buildVpnTunnel();   // what follows is fetched through it
NetSetupResult checkVpnGateway();  // whether its certificate still holds
NetSetupResult keepVpnTunnel();    // from now on it is mended by itself

void endVpnTunnel();  // before all steps are taken again
