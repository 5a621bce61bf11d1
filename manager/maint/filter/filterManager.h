// Sets the rules of the packet filter, which protects the phone from floods and broadcasts. Thread-safe, also with
// locks held: another task passes the rules to the kernel. On a PC, whose network does not belong to the phone, the
// rules are only recorded.
#pragma once

#include <cstdint>

#include "core/net/ipAddress.h"

// --- For startup ---
void FilterManagerInit();           // starts the task that passes the rules to the kernel
void FilterManager_SetStatRules();  // the fixed rules; call when the phone has chosen IPv4, IPv6 or both
// These two depend on settings. Call after FilterManager_SetStatRules(), when the settings have been loaded.
void FilterManager_SetDynRules();                 // the rules for ICMPDU, ICMPRED and GRATARP
void FilterManager_UpdateARPRxRateLimitFilter();  // allows ARPREQUESTLIMIT ARP requests per second and sender

// Updates the ARP rules with the phone's own address outside the VPN tunnel (EXTIPADD). Call whenever it has changed.
void FilterManager_CacheIP();

// --- For registration ---
// If any servers have been added, only they can open a signalling connection without TLS.
void FilterManager_AddAddressPortFilter(const CDSIPAddress& server);
void FilterManager_ClearAddressPortFilters();

// --- For the DHCP client ---
void FilterManager_AddIpBroadcastFilterPort(uint16_t port);  // accepts broadcasts to this UDP port

// --- For the VPN ---
// All packets of the tunnel come from its gateway, which therefore gets a higher limit than other senders.
struct GatewayPorts {
    uint32_t gateway;  // IPv4, in host byte order
    uint16_t gatewayPort;
    uint16_t phonePort;
};
void FilterManager_AddRTPAddressPortFilter(const GatewayPorts& ports, int packetsPerSecond);
void FilterManager_RemoveRTPAddressPortFilter(const GatewayPorts& ports);
