// Reads the configuration mode attributes with the phone's address, name servers and so on.
#pragma once

#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

// The first six are standard; the others depend on the vendor.
enum ConfigurationType : uint16_t {
    INTERNAL_ADDRESS = 1,
    INTERNAL_NETMASK = 2,
    INTERNAL_DNS = 3,
    INTERNAL_WINS = 4,
    INTERNAL_EXPIRY = 5,
    INTERNAL_DHCP = 6,
    CHECKPOINT_DOMAIN = 0x4003,
    CHECKPOINT_MAC = 0x4004,
    VOVORA_DOMAIN = 0x4005,          // ignored from gateways of other vendors
    VOVORA_KEEP_ALIVE = 0x4009,      // IkeCfgRecord::keepAlive, in seconds
    VOVORA_NAT_KEEP_ALIVE = 0x400F,  // IkeCfgRecord::natKeepAlive, in seconds
    VOVORA_LICENCE = 0x4011,         // requested by the gateway
    VOVORA_VERSION = 0x4012,         // requested by the gateway
    CISCO_BANNER = 0x7000,
    CISCO_DOMAIN = 0x7002,
};

// Stores the attribute's value in `record`. Ignores attributes that the phone does not need, and numbers of the wrong
// length.
void addToRecord(IkeCfgRecord& record, const DataAttribute& attribute, GatewayVendor vendor);
