// All buttons by index (buttonIndex.h), and which of them this phone has.
#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <string_view>

#include "application/53xx/phone/buttons/caFb.h"

// The properties of a phone model that the call manager needs.
struct TerminalModel {
    int number = 5370;            // also for the 5321, the 5341 and unknown models
    int buttons = PHONE_BUTTONS;  // without modules
    bool supportsModules = true;
    int remoteAppLines = 9;  // lines on screens of a small-office server. Screens with two columns have four more

    static TerminalModel named(std::string_view model4);  // `model4`: the setting MODEL4, such as "5341"
    bool isSingleLine() const { return number == 5310; }  // one call appearance, and a display of one line
    bool hasPanelKeys() const { return number == 5350; }  // keys beside the display (screen/sidePanel.h)
};

class ButtonSet {
public:
    ButtonSet();

    TerminalModel model;
    int modules = 0;  // the number of attached button modules

    CCaFb& operator[](int index) { return m_buttons.at(index); }
    const CCaFb& operator[](int index) const { return m_buttons.at(index); }
    std::span<CCaFb> all() { return m_buttons; }  // NATIVE_BUTTON is the last one
    // The buttons of the phone and of the maximum number of modules: all but NATIVE_BUTTON.
    std::span<const CCaFb> phoneAndModules() const { return std::span(m_buttons).first(MAX_CAFB); }

    // One more than the highest index of a button on the phone or on an attached module.
    int buttonCount() const { return modules > 0 ? PHONE_BUTTONS + modules * BUTTONS_PER_MODULE : model.buttons; }
    // The buttons of the phone and of the attached modules.
    std::span<const CCaFb> existing() const { return phoneAndModules().first(buttonCount()); }
    bool mayExist(int index) const;  // whether this model can have such a button, on the phone or on a module
    // Returns the index of the button, or NO_BUTTON if this model cannot have it.
    int ButtonToCA(ButtonAddress address) const;

    // `code` is a FeatureCode. Only existing() buttons are searched.
    int FindButtonByFeature(int code) const;  // returns the first button with this feature, or NO_BUTTON
    bool HasFeatureInRange(int code) const { return FindButtonByFeature(code) != NO_BUTTON; }
    bool isFeatureOn(int code) const;   // according to the lamps of the first button with this feature
    bool isFeatureLit(int code) const;  // whether the status lamp of any button with this feature is on or flashing
    // The first call appearance of the phone's own extension, or NO_BUTTON.
    int primaryAppearance() const { return FindButtonByFeature(FBID_PRIMCA); }

private:
    std::array<CCaFb, TOTAL_BUTTONS> m_buttons;
};
