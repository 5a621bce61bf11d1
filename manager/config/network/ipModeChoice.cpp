#include "manager/config/network/ipModeChoice.h"

#include "core/net/ipMode.h"
#include "manager/data/setting.h"

void decideTheModeOfOperation() {
    // NVDHCPSTAT says which DHCP servers the phone asks, with the same numbers as IpMode.
    const uint16_t asked = setting<eDATA_NVDHCPSTAT>();
    const bool hasTunnel = setting<eDATA_NVVPNMODE>() != 0;  // it carries only IPv4, and IPv6 packets would go past it
    const bool speaksIPv6 = setting<eDATA_NVIPV6STAT>() != 0 && !hasTunnel;
    stackConfiguredTo = speaksIPv6 && (asked == IP_MODE_IPV6 || asked == IP_MODE_DUAL) ? asked : uint16_t{IP_MODE_IPV4};
}
