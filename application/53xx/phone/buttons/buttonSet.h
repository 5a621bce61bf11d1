// All buttons by their index (buttonIndex.h), and which of them this phone has.
#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

// What the call manager must know of a phone model.
struct TerminalModel {
    int number = 5370;            // also that of the 5321, the 5341 and an unknown model
    int buttons = PHONE_BUTTONS;  // how many it has without modules
    bool supportsModules = true;
    int remoteAppLines = 9;  // of a screen of the small-office server. A screen with two columns has four more

    static TerminalModel named(std::string_view model4);  // the setting MODEL4, such as "5341"
    bool isSingleLine() const { return number == 5310; }  // one call appearance, and one line of display
    bool hasPanelKeys() const { return number == 5350; }  // keys beside the display (screen/sidePanel.h)
};

class ButtonSet {
public:
    ButtonSet();

    TerminalModel model;
    int modules = 0;  // so many button modules are attached

    CCaFb& operator[](int index) { return m_buttons.at(index); }
    const CCaFb& operator[](int index) const { return m_buttons.at(index); }
    std::span<CCaFb> all() { return m_buttons; }  // the button with the index NATIVE_BUTTON stands at the end
    // The buttons of the phone and of as many modules as it can have.
    std::span<const CCaFb> ordinary() const { return std::span(m_buttons).first(MAX_CAFB); }

    // The buttons of the phone and of the attached modules have the indices below this one.
    int buttonCount() const { return modules > 0 ? PHONE_BUTTONS + modules * BUTTONS_PER_MODULE : model.buttons; }
    // The buttons of the phone and of the modules that are attached.
    std::span<const CCaFb> present() const { return ordinary().first(buttonCount()); }
    bool mayExist(int index) const;  // this model can have a button with this index, on itself or on a module
    int ButtonToCA(ButtonAddress address) const;  // the index, or NO_BUTTON if this model cannot have such a button

    // `code` is a FeatureCode. These look at present() alone.
    int FindButtonByFeature(int code) const;  // the first button with that feature, or NO_BUTTON
    bool HasFeatureInRange(int code) const { return FindButtonByFeature(code) != NO_BUTTON; }
    bool isFeatureOn(int code) const;   // by the lamps of the first button with that feature
    bool isFeatureLit(int code) const;  // the status lamp of at least one button with that feature is lit or flashes
    // The first call appearance of the phone's own extension, or NO_BUTTON.
    int primaryAppearance() const { return FindButtonByFeature(FBID_PRIMCA); }

private:
    std::array<CCaFb, NATIVE_BUTTON + 1> m_buttons;
};
