// Makes from the settings what the phone offers a gateway in IKE.
#pragma once

#include "manager/vpn/settings/vpnSettings.h"

// `gateway` is an IPv4 address, with its first octet the most significant. None: there is no valid identity or secret,
// and vpn_last_error() tells which.
std::optional<IkeTunnel> BuildIkeCfgFromVPNConfig(const VpnSettings& settings, uint32_t gateway);
