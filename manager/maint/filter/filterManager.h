// The packet filter: floods and broadcasts stop before the phone. Any task may call, also under a lock: the rules are
// recorded at once, and a task of the filter's own puts them in force where the phone owns its network.
#pragma once

#include <cstdint>

#include "core/net/ipAddress.h"

// --- For the start ---
void FilterManagerInit();
void FilterManager_SetStatRules();  // for the IP mode
void FilterManager_SetDynRules();   // those that the settings choose
void FilterManager_UpdateARPRxRateLimitFilter();

// --- For whoever changes the phone's address outside of any tunnel (EXTIPADD) ---
void FilterManager_CacheIP();

// --- For registration: once a server is named, no other may open a signalling connection to the phone ---
void FilterManager_AddAddressPortFilter(const CDSIPAddress& server);
void FilterManager_ClearAddressPortFilters();

// --- For the DHCP client ---
void FilterManager_AddIpBroadcastFilterPort(uint16_t port);  // of UDP

// --- For the VPN: all of the phone's packets come from its gateway, so their limit is one of their own ---
struct GatewayPorts {
    uint32_t gateway;  // IPv4, the first octet in the most significant byte
    uint16_t gatewayPort;
    uint16_t phonePort;
};
void FilterManager_AddRTPAddressPortFilter(const GatewayPorts& ports, int packetsPerSecond);
void FilterManager_RemoveRTPAddressPortFilter(const GatewayPorts& ports);
