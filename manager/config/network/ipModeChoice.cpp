#include "manager/config/network/ipModeChoice.h"

#include "core/net/ipMode.h"
#include "manager/data/setting.h"

void decideTheModeOfOperation() {
    // The setting counts the servers to ask for an address as the modes are counted.
    const uint16_t asked = setting<eDATA_NVDHCPSTAT>();
    const bool hasTunnel = setting<eDATA_NVVPNMODE>() != 0;  // which carries IPv4 alone: the rest would go past it
    const bool speaksIPv6 = setting<eDATA_NVIPV6STAT>() != 0 && !hasTunnel;
    stackConfiguredTo = speaksIPv6 && (asked == IP_MODE_IPV6 || asked == IP_MODE_DUAL) ? asked : uint16_t{IP_MODE_IPV4};
}
