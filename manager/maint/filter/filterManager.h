// Sets the rules of the packet filter, which protects the phone from floods and broadcasts. Any task may call, even
// while it holds a lock: another task gives the rules to the kernel. On a PC, whose network is not the
// phone's, they are only recorded.
#pragma once

#include <cstdint>

#include "core/net/ipAddress.h"

// --- For the start ---
void FilterManagerInit();           // starts the task that gives the rules to the kernel
void FilterManager_SetStatRules();  // the fixed rules. Call it when the phone has chosen IPv4, IPv6 or both
// These two follow settings. Call them after FilterManager_SetStatRules(), once the phone has got its settings.
void FilterManager_SetDynRules();                 // the rules that ICMPDU, ICMPRED and GRATARP choose
void FilterManager_UpdateARPRxRateLimitFilter();  // admits ARPREQUESTLIMIT ARP requests a second from each sender

// Makes the rules for ARP follow the phone's own address, outside of any tunnel (EXTIPADD). Call it after each change
// of that address.
void FilterManager_CacheIP();

// --- For registration ---
// While any servers are added, only they can open a signalling connection without TLS.
void FilterManager_AddAddressPortFilter(const CDSIPAddress& server);
void FilterManager_ClearAddressPortFilters();

// --- For the DHCP client ---
void FilterManager_AddIpBroadcastFilterPort(uint16_t port);  // lets broadcasts to this UDP port through

// --- For the VPN ---
// All packets of the tunnel come from its gateway, so they get a higher limit than those of other senders.
struct GatewayPorts {
    uint32_t gateway;  // IPv4, the first octet in the most significant byte
    uint16_t gatewayPort;
    uint16_t phonePort;
};
void FilterManager_AddRTPAddressPortFilter(const GatewayPorts& ports, int packetsPerSecond);
void FilterManager_RemoveRTPAddressPortFilter(const GatewayPorts& ports);
