// What the phone offers a gateway, made from the tunnel's settings.
#pragma once

#include "manager/vpn/settings/vpnSettings.h"

// None when the phone cannot say who it is; the reason is among the last errors.
std::optional<IkeTunnel> BuildIkeCfgFromVPNConfig(const VpnSettings& settings, uint32_t gateway);
