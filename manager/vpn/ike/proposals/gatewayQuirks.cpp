#include "manager/vpn/ike/proposals/gatewayQuirks.h"

namespace {
constexpr uint16_t CISCO_ATTRIBUTES[] = {0x7000, 0x7001, 0x7002, 0x7003, 0x7004, 0x7007, 0x7009, 0x700A};
constexpr uint16_t CHECKPOINT_ATTRIBUTES[] = {0x4003, 0x4004, 0x4005};
}  // namespace

GatewayQuirks quirksOf(GatewayVendor vendor) {
    switch (vendor) {
        case GatewayVendor::none:
            return {.secretIsHexadecimal = true, .vendorIdsBeforeIdentity = true, .sendsPlainNotifications = true};
        case GatewayVendor::juniper:
            return {.hashBeforeNatDiscovery = true};
        case GatewayVendor::cisco:
            return {.initialContact = InitialContact::inPhase1, .configurationAttributes = CISCO_ATTRIBUTES};
        case GatewayVendor::checkpoint:
            return {.udpEncapsulation = 61440, .configurationAttributes = CHECKPOINT_ATTRIBUTES};
        case GatewayVendor::other:
            return {};
        case GatewayVendor::vovora:
            return {.sendsPlainNotifications = true, .isVovora = true};
    }
    return {};
}
