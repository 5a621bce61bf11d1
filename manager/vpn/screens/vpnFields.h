// The settings of the VPN as an administrator reads and changes them at the phone.
#pragma once

#include <span>
#include <string>

#include "application/uimgr/services/pages/menuPage.h"
#include "manager/data/setting.h"
#include "manager/vpn/settings/vpnSettings.h"

// What decides which of the others count.
struct VpnKind {
    GatewayVendor vendor;
    VpnAuthentication authentication;
    VpnUserAuthentication userAuthentication;
    VpnPassword passwordKind;
};
VpnKind storedVpnKind();

struct VpnChoice {
    int value;
    MenuLabel label;
};

struct VpnField {
    enum Entry { choice, text, secret, address, networks };

    DATA_TAG setting;
    MenuLabel label;
    Entry entry = choice;
    std::span<const VpnChoice> choices = {};
    bool hasLongValue = entry != choice;            // which gets a row of its own, below the label
    bool (*counts)(const VpnKind& kind) = nullptr;  // null: always

    bool appliesTo(const VpnKind& kind) const { return !counts || counts(kind); }
    std::u16string shown(const std::string& value) const;  // a secret only as stars
    std::string next(const std::string& value) const;      // choice
};

// In the order in which the pages show them.
struct VpnStep {
    MenuLabel title;
    std::span<const VpnField> fields;
    bool (*counts)(const VpnKind& kind) = nullptr;  // null: always
    const char16_t* typedMark = u":";               // behind the label of what is typed

    bool appliesTo(const VpnKind& kind) const { return !counts || counts(kind); }
};
std::span<const VpnStep> vpnSteps();
