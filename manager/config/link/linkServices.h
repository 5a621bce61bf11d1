// Starts and stops what works on the Ethernet link below IP: the phone's own switch, the LLDP agent and the 802.1X
// supplicant. On a desk machine these functions do nothing.
#pragma once

#include <chrono>

constexpr std::chrono::seconds TIME_TO_AGREE{3};  // the two ends of a cable may need that long to agree on a speed

void setUpSwitch();  // applies the settings of the two ports

void startLinkServices();   // LLDP, and 802.1X if the settings want it; returns at once
void followLinkSettings();  // call it when the settings of the ports or of 802.1X may have changed
void stopLinkServices();
