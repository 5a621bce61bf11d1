#include "manager/config/network/ipModeChoice.h"

#include "core/net/ipMode.h"
#include "manager/data/dataMgr.h"

void decideTheModeOfOperation() {
    CDataMgr& settings = *CDataMgr::getInstance();
    // The setting counts the servers to ask for an address as the modes are counted.
    const uint16_t asked = settings.getValue_ushort(eDATA_NVDHCPSTAT);
    const bool speaksIPv6 = settings.getValue_ushort(eDATA_NVIPV6STAT) != 0;
    stackConfiguredTo = speaksIPv6 && (asked == IP_MODE_IPV6 || asked == IP_MODE_DUAL) ? asked : uint16_t{IP_MODE_IPV4};
}
