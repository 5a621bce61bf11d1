// Creates the parameters and proposals for IKE with a gateway from the settings.
#pragma once

#include "manager/vpn/settings/vpnSettings.h"

// `gateway` is an IPv4 address in host byte order. Returns std::nullopt if there is no valid identity or secret;
// vpn_last_error() then returns the reason.
std::optional<IkeTunnel> BuildIkeCfgFromVPNConfig(const VpnSettings& settings, uint32_t gateway);
