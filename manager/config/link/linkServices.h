// Starts and stops the services on the Ethernet link below IP: the phone's own switch, the LLDP agent and the 802.1X
// supplicant. These functions do nothing if the phone does not own its network (host.h).
#pragma once

#include <chrono>

constexpr std::chrono::seconds AUTONEGOTIATION_TIME{3};  // how long autonegotiation may take

void setUpSwitch();  // applies the settings for the ports, the VLANs and 802.1X to the phone's switch

void startLinkServices();  // starts LLDP, and 802.1X if it is enabled; does not block
// Applies the current settings: configures the switch, and starts or stops the phone's own 802.1X authentication.
void updateLinkServices();
void stopLinkServices();  // stops LLDP and 802.1X; does not change the switch
