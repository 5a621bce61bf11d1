// What runs on the link below IP: the LLDP agent and the 802.1X supplicant.
#pragma once

// Network set-up calls it before it asks for an address. It returns at once; on a desk machine it changes nothing.
void startLinkServices();
void stopLinkServices();
