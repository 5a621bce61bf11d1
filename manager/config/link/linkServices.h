// Starts and stops what works on the Ethernet link below IP: the phone's own switch, the LLDP agent and the 802.1X
// supplicant. These functions do nothing if the phone does not own its network (host.h).
#pragma once

#include <chrono>

constexpr std::chrono::seconds TIME_TO_AGREE{3};  // the two ends of a cable may need that long to agree on a speed

void setUpSwitch();  // applies the settings of the ports, the VLANs and 802.1X to the phone's switch

void startLinkServices();  // LLDP, and 802.1X if the settings want it; returns at once
// Applies the present settings: sets up the switch, and starts or stops the phone's own log-in by 802.1X.
void updateLinkServices();
void stopLinkServices();  // LLDP and 802.1X; the switch stays as it is
