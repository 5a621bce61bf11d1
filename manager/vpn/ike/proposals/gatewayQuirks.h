// How the gateways of some vendors differ from the standard.
#pragma once

#include <span>

#include "manager/data/gatewayVendors.h"

// When the phone tells the gateway to drop all older SAs.
enum class InitialContact { inQuickMode, inPhase1 };

struct GatewayQuirks {
    bool secretIsHexadecimal = false;  // the phone's settings hold the pre-shared key as hexadecimal digits
    InitialContact initialContact = InitialContact::inQuickMode;
    bool vendorIdsBeforeIdentity = false;  // the order of payloads in the first message of aggressive mode
    bool hashBeforeNatDiscovery = false;   // the order of payloads in the last message of aggressive mode
    // The phone heeds unencrypted notifications while it builds the tunnel. But no notification, not even an encrypted
    // one, can then refuse a quick mode.
    bool sendsPlainNotices = false;
    uint16_t udpEncapsulation = 0;  // the EncapsulationMode that means "ESP in UDP" in offers; 0: the standard's
    bool isVovora = false;          // the gateway has messages of its own (exchanges/vovora.h)
    std::span<const uint16_t> configurationAttributes{};  // ConfigurationTypes for which the phone also asks
};

GatewayQuirks quirksOf(GatewayVendor vendor);
