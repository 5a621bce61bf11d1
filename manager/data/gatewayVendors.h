// The vendors of VPN gateways and the profiles of their settings; gatewayVendors.inc says what each member means.
#pragma once

#include <array>
#include <cstdint>

enum class GatewayVendor : uint8_t {
    none,  // the phone would download the tunnel's configuration from the gateway. No setting can choose this
#define PROFILE(...)
#define VENDOR(vendor, number, ...) vendor = number,
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};

// New values for NVVPNAUTHTYPE, NVIKEIDTYPE, NVIKEXCHGMODE, NVIKECONFIGMODE and NVIKEOVERTCP, in this order.
using VpnPresets = std::array<int, 5>;
constexpr int AS_IS = -1;  // in VpnPresets: the setting keeps its value

struct VpnVendor {
    GatewayVendor vendor;
    const char16_t* name;         // as the menus show it
    std::array<int, 5> profiles;  // the number of the profile for each NVVPNAUTHTYPE, 3 to 7; 0: no such login
    VpnPresets presets;           // applied at a change to this vendor, unless NVVPNCFGPROF is one of its profiles
};
inline constexpr VpnVendor VPN_VENDORS[] = {
#define PROFILE(...)
#define VENDOR(vendor, number, ...) {GatewayVendor::vendor, __VA_ARGS__},
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};

// The profiles that an administrator can choose. VpnVendor::profiles has the numbers of some more.
struct VpnProfile {
    int number;  // in the setting NVVPNCFGPROF
    GatewayVendor vendor;
    VpnPresets presets;  // applied at a change to this profile
};
inline constexpr VpnProfile VPN_PROFILES[] = {
#define PROFILE(number, vendor, ...) {number, GatewayVendor::vendor, __VA_ARGS__},
#define VENDOR(...)
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};
