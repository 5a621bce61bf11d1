#include "manager/config/network/ipModeChoice.h"

#include "core/net/ipMode.h"
#include "manager/data/setting.h"

void decideTheModeOfOperation() {
    // NVDHCPSTAT selects the DHCP servers that the phone asks, with the same numbers as IpMode.
    const uint16_t asked = setting<eDATA_NVDHCPSTAT>();
    const bool hasTunnel = setting<eDATA_NVVPNMODE>() != 0;  // carries only IPv4; IPv6 packets would bypass it
    const bool usesIPv6 = setting<eDATA_NVIPV6STAT>() != 0 && !hasTunnel;
    stackConfiguredTo = usesIPv6 && (asked == IP_MODE_IPV6 || asked == IP_MODE_DUAL) ? asked : uint16_t{IP_MODE_IPV4};
}
