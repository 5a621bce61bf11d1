// The vendors of VPN gateways and the profiles of their settings; gatewayVendors.inc says what each member means.
#pragma once

#include <array>
#include <cstdint>

enum class GatewayVendor : uint8_t {
    none,  // the gateway itself tells the phone what the settings say for the others
#define PROFILE(...)
#define VENDOR(vendor, number, ...) vendor = number,
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};

using VpnPresets = std::array<int, 5>;
constexpr int AS_IS = -1;

struct VpnVendor {
    GatewayVendor vendor;
    const char16_t* name;
    std::array<int, 5> profiles;
    VpnPresets presets;
};
inline constexpr VpnVendor VPN_VENDORS[] = {
#define PROFILE(...)
#define VENDOR(vendor, number, ...) {GatewayVendor::vendor, __VA_ARGS__},
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};

struct VpnProfile {
    int number;
    GatewayVendor vendor;
    VpnPresets presets;
};
inline constexpr VpnProfile VPN_PROFILES[] = {
#define PROFILE(number, vendor, ...) {number, GatewayVendor::vendor, __VA_ARGS__},
#define VENDOR(...)
#include "manager/data/gatewayVendors.inc"
#undef VENDOR
#undef PROFILE
};
