// The table of the VPN's settings for the phone's pages: their labels, their choices, and which of them are needed.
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
VpnKind storedVpnKind();  // without changes that are not stored yet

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
    bool hasLongValue = entry != choice;              // the value has its own row, below the label
    bool (*isNeeded)(const VpnKind& kind) = nullptr;  // nullptr: whenever its VpnStep is needed

    bool appliesTo(const VpnKind& kind) const { return !isNeeded || isNeeded(kind); }
    // Returns the label of a choice, asterisks for a secret, and otherwise the value itself.
    std::u16string shown(const std::string& value) const;
    // Returns the choice with the next higher value, or the first after the highest. Only for a field with choices.
    std::string next(const std::string& value) const;
};

// A step of entering the settings: one page.
struct VpnStep {
    MenuLabel title;
    std::span<const VpnField> fields;
    bool (*isNeeded)(const VpnKind& kind) = nullptr;  // nullptr: always
    const char16_t* typedMark = u":";                 // added to the labels of values that are typed

    bool appliesTo(const VpnKind& kind) const { return !isNeeded || isNeeded(kind); }
};
std::span<const VpnStep> vpnSteps();  // in the order of the pages
