// How the gateways of some vendors differ from the standard.
#pragma once

#include <span>

#include "manager/data/gatewayVendors.h"

// When the phone tells the gateway to drop all older SAs.
enum class InitialContact { inQuickMode, inPhase1 };

struct GatewayHabits {
    bool secretIsHexadecimal = false;  // in the phone's settings
    InitialContact initialContact = InitialContact::inQuickMode;
    bool vendorIdsBeforeIdentity = false;  // the order of payloads in the first message of aggressive mode
    bool hashBeforeNatDiscovery = false;   // the order in its last message
    bool sendsPlainNotices =
        false;  // while the tunnel is being built, the phone follows notifications that are not encrypted
    uint16_t udpEncapsulation = 0;                        // the number of ESP in UDP in offers; 0: the standard's
    bool isVovora = false;                                // see vovora.h
    std::span<const uint16_t> configurationAttributes{};  // the phone asks for these, too
};

GatewayHabits habitsOf(GatewayVendor vendor);
