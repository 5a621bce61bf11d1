// What the vendors of gateways do in their own way.
#pragma once

#include <span>

#include "manager/data/gatewayVendors.h"

enum class InitialContact { inQuickMode, inPhase1 };

struct GatewayHabits {
    bool secretIsHexadecimal = false;
    InitialContact initialContact = InitialContact::inQuickMode;
    bool vendorIdsBeforeIdentity = false;  // in the first message of aggressive mode
    bool hashBeforeNatDiscovery = false;   // in the last one
    bool acceptsPlainInformation = false;  // while the tunnel is being built, its notifications count without a proof
    uint16_t udpEncapsulation = 0;         // in place of the standard's number
    bool isVovora = false;                 // see vovora.h
    std::span<const uint16_t> configurationAttributes{};  // that it is asked for besides the usual ones
};

GatewayHabits habitsOf(GatewayVendor vendor);
