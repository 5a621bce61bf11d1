// All buttons by their index, and which of them this phone has.
#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

// What a model is to the call manager.
struct TerminalModel {
    int number = 5370;  // the 5321 and the 5341 count as that
    int buttons = PHONE_BUTTONS;
    bool takesModules = true;
    int remoteAppLines = 9;  // of the small-office server's screens

    static TerminalModel named(std::string_view model4);
    bool isSingleLine() const { return number == 5310; }  // one appearance, and no lists
    bool hasPanelKeys() const { return number == 5350; }
};

class ButtonSet {
public:
    ButtonSet();

    TerminalModel model;
    int modules = 0;  // attached

    CCaFb& operator[](int index) { return m_buttons.at(index); }
    const CCaFb& operator[](int index) const { return m_buttons.at(index); }
    std::span<CCaFb> all() { return m_buttons; }  // with the native appearance
    std::span<const CCaFb> ordinary() const { return std::span(m_buttons).first(MAX_CAFB); }

    int buttonCount() const { return modules > 0 ? PHONE_BUTTONS + modules * BUTTONS_OF_A_MODULE : model.buttons; }
    std::span<const CCaFb> inUse() const { return ordinary().first(buttonCount()); }
    bool mayExist(int index) const;  // on this model, with all the modules that it takes
    int ButtonToCA(ButtonAddress address) const;

    int FindButtonByFeature(int code) const;  // the first one in use, or NO_BUTTON
    bool HasFeatureInRange(int code) const { return FindButtonByFeature(code) != NO_BUTTON; }
    bool isFeatureBusy(int code) const;  // its first button shows anything but idle
    bool isFeatureLit(int code) const;   // any of its buttons
    int primaryAppearance() const { return FindButtonByFeature(FBID_PRIMCA); }

private:
    std::array<CCaFb, NATIVE_BUTTON + 1> m_buttons;
};
