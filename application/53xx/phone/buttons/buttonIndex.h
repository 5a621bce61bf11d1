// The numbering of buttons. A button is a function that the call server assigns to the phone: a call appearance or a
// feature. The user presses it with a line key, a key of a module or of the side panel, or a soft key.
//
// The phone gives each button an index: 0 to 23 for its own, 24 to 95 for those of its modules, and 96 for the single
// call appearance of a phone without a user. The call server uses a ButtonAddress instead: a group and a number in it.
#pragma once

inline constexpr int NO_BUTTON = -1;
inline constexpr int PHONE_BUTTONS = 24;  // some models have fewer: TerminalModel::buttons
inline constexpr int BUTTONS_PER_MODULE = 24;
inline constexpr int MAX_MODULES = 3;
inline constexpr int MAX_CAFB = PHONE_BUTTONS + MAX_MODULES * BUTTONS_PER_MODULE;  // all buttons but NATIVE_BUTTON
inline constexpr int NATIVE_BUTTON = MAX_CAFB;  // the call appearance of a phone without a user
inline constexpr int TOTAL_BUTTONS = NATIVE_BUTTON + 1;

constexpr bool isPhoneOrModuleButton(int index) {
    return index >= 0 && index < MAX_CAFB;
}

// The address of a key or lamp in messages of the call server.
struct ButtonAddress {
    int group = 0;
    int number = 0;
    bool operator==(const ButtonAddress&) const = default;
};

// These have an address but no index.
inline constexpr ButtonAddress DROP_KEY{0, 2};
inline constexpr ButtonAddress CONFERENCE_KEY{0, 3};
inline constexpr ButtonAddress TRANSFER_KEY{0, 4};
inline constexpr ButtonAddress HOLD_KEY{0, 5};
inline constexpr ButtonAddress MESSAGE_LAMP{0, 6};
inline constexpr ButtonAddress NORMAL_DISPLAY_KEY{2, 2};  // clears what a feature has displayed
inline constexpr ButtonAddress MESSAGE_KEY{2, 3};

// A group of buttons. `firstIndex` is the phone's index of the first one, `firstNumber` the server's number.
struct ButtonGroup {
    int firstIndex;
    int firstNumber;
    int count;
};
inline constexpr ButtonGroup BUTTON_GROUPS[] = {{0, 7, 24}, {24, 1, 24}, {48, 16, 48}};

// Returns the index of the button with this address, never NATIVE_BUTTON. Returns NO_BUTTON if it is not a button.
constexpr int indexOf(ButtonAddress address) {
    if (address.group < 0 || address.group > 2)
        return NO_BUTTON;
    const ButtonGroup& group = BUTTON_GROUPS[address.group];
    const int offset = address.number - group.firstNumber;
    return offset >= 0 && offset < group.count ? group.firstIndex + offset : NO_BUTTON;
}

// `index` must not be NO_BUTTON. NATIVE_BUTTON has the address of the first button.
constexpr ButtonAddress addressOf(int index) {
    index %= NATIVE_BUTTON;
    const int group = (index >= BUTTON_GROUPS[1].firstIndex) + (index >= BUTTON_GROUPS[2].firstIndex);
    return {group, index - BUTTON_GROUPS[group].firstIndex + BUTTON_GROUPS[group].firstNumber};
}
