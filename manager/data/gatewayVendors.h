// The vendors of VPN gateways and the profiles of their settings. gatewayVendors.inc explains the members.
#pragma once

#include <array>
#include <cstdint>

enum class GatewayVendor : uint8_t {
    none,  // not selectable; would mean that the gateway sends the tunnel's configuration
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
    const char16_t* name;         // for the menus
    std::array<int, 5> profiles;  // the profile for each NVVPNAUTHTYPE from 3 to 7; 0 if it is not supported
    VpnPresets presets;           // applied when this vendor is selected, unless NVVPNCFGPROF is one of its profiles
};
inline constexpr VpnVendor VPN_VENDORS[] = {
#define PROFILE(...)
#define VENDOR(vendor, number, ...) {GatewayVendor::vendor, __VA_ARGS__},
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};

// The profiles that administrators can select. VpnVendor::profiles also has numbers without a row here.
struct VpnProfile {
    int number;  // in the setting NVVPNCFGPROF
    GatewayVendor vendor;
    VpnPresets presets;  // applied when this profile is selected
};
inline constexpr VpnProfile VPN_PROFILES[] = {
#define PROFILE(number, vendor, ...) {number, GatewayVendor::vendor, __VA_ARGS__},
#define VENDOR(...)
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};
