// How the gateways of some vendors differ from the standard.
#pragma once

#include <span>

#include "manager/data/gatewayVendors.h"

// When the phone sends INITIAL_CONTACT.
enum class InitialContact { inQuickMode, inPhase1 };

struct GatewayQuirks {
    bool secretIsHexadecimal = false;  // in the phone's settings
    InitialContact initialContact = InitialContact::inQuickMode;
    bool vendorIdsBeforeIdentity = false;  // the order of payloads in the first message of aggressive mode
    bool hashBeforeNatDiscovery = false;   // the order of payloads in the last message of aggressive mode
    // The phone handles unencrypted notifications until the tunnel is up. In return, no notification can refuse a quick
    // mode, not even an encrypted one.
    bool sendsPlainNotifications = false;
    uint16_t udpEncapsulation = 0;  // a proprietary EncapsulationMode for ESP in UDP; 0 for the standard one
    bool isVovora = false;          // the gateway has proprietary messages (exchanges/vovora.h)
    std::span<const uint16_t> configurationAttributes{};  // additional ConfigurationTypes that the phone requests
};

GatewayQuirks quirksOf(GatewayVendor vendor);
