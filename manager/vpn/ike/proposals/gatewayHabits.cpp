#include "manager/vpn/ike/proposals/gatewayHabits.h"

#include <algorithm>
#include <array>

namespace {
const std::array<GatewayHabits, 6>& rows() {
    static const auto& table = *new std::array<GatewayHabits, 6>{{
        {.vendor = GatewayVendor::none,
         .secretIsHexadecimal = true,
         .vendorIdsBeforeIdentity = true,
         .acceptsPlainInformation = true,
         .plainInformationForever = true},
        {.vendor = GatewayVendor::juniper, .hashBeforeNatDiscovery = true},
        {.vendor = GatewayVendor::cisco,
         .initialContact = InitialContact::inPhase1,
         .configurationAttributes = {0x7000, 0x7001, 0x7002, 0x7003, 0x7004, 0x7007, 0x7009, 0x700A}},
        {.vendor = GatewayVendor::checkpoint,
         .udpEncapsulation = 61440,
         .configurationAttributes = {0x4003, 0x4004, 0x4005}},
        {.vendor = GatewayVendor::other},
        {.vendor = GatewayVendor::vovora, .acceptsPlainInformation = true, .isVovora = true},
    }};
    return table;
}
}  // namespace

const GatewayHabits& habitsOf(GatewayVendor vendor) {
    const auto row = std::ranges::find(rows(), vendor, &GatewayHabits::vendor);
    return row == rows().end() ? habitsOf(GatewayVendor::other) : *row;
}
