// What the makers of gateways do in their own way, a row for each.
#pragma once

#include "manager/vpn/ike/ikeTunnel.h"

enum class InitialContact { inQuickMode, inPhase1 };

struct GatewayHabits {
    GatewayVendor vendor;
    bool secretIsHexadecimal = false;
    InitialContact initialContact = InitialContact::inQuickMode;
    bool vendorIdsBeforeIdentity = false;  // in the first message of aggressive mode
    bool hashBeforeNatDiscovery = false;   // in the last one
    bool acceptsPlainInformation = false;  // while the tunnel is being built, its notifications count without a proof
    bool plainInformationForever = false;
    uint16_t udpEncapsulation = 0;                    // in place of the standard's number
    bool isVovora = false;                            // see vovora.h
    std::vector<uint16_t> configurationAttributes{};  // that it is asked for besides the usual ones
};

const GatewayHabits& habitsOf(GatewayVendor vendor);
