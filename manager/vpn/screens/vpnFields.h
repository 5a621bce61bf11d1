// A table of the VPN's settings, as the phone's pages show them: their labels, their choices, and which of them are
// needed.
#pragma once

#include <span>
#include <string>

#include "application/uimgr/services/pages/menuPage.h"
#include "manager/data/setting.h"
#include "manager/vpn/settings/vpnSettings.h"

// The settings that decide which other settings are needed.
struct VpnKind {
    GatewayVendor vendor;
    VpnAuthentication authentication;
    VpnUserAuthentication userAuthentication;
    VpnPassword passwordKind;
};
VpnKind storedVpnKind();  // without changes that the user has not stored yet

struct VpnChoice {
    int value;
    MenuLabel label;
};

struct VpnField {
    enum Entry { choice, text, secret, ipv4Address, networks };  // how the value is entered

    DATA_TAG setting;
    MenuLabel label;
    Entry entry = choice;
    std::span<const VpnChoice> choices = {};
    bool hasLongValue = entry != choice;              // the value stands in its own row, below the label
    bool (*isNeeded)(const VpnKind& kind) = nullptr;  // null: whenever its VpnStep is

    bool appliesTo(const VpnKind& kind) const { return !isNeeded || isNeeded(kind); }
    // The label of a choice, stars for a secret, otherwise the value itself.
    std::u16string shown(const std::string& value) const;
    // The choice with the next higher value; after the highest comes the first. Only for a field with choices.
    std::string next(const std::string& value) const;
};

// One page.
struct VpnStep {
    MenuLabel title;
    std::span<const VpnField> fields;
    bool (*isNeeded)(const VpnKind& kind) = nullptr;  // null: always
    const char16_t* typedMark = u":";                 // stands behind the labels of values that are typed

    bool appliesTo(const VpnKind& kind) const { return !isNeeded || isNeeded(kind); }
};
std::span<const VpnStep> vpnSteps();  // in the order of the pages
