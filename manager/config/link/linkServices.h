// What runs on the link below IP: the phone's switch, the LLDP agent and the 802.1X supplicant.
#pragma once

#include <chrono>

constexpr std::chrono::seconds TIME_TO_AGREE{3};  // on a mode: that the two ends of a cable may take

void setUpSwitch();  // as the settings want its ports

// Network set-up calls it before it asks for an address. It returns at once; on a desk machine it changes nothing.
void startLinkServices();
void followLinkSettings();  // after they may have changed: those of the ports and of 802.1X
void stopLinkServices();
