// How buttons are numbered. The phone gives each one an index: 0 to 23 are its own, 24 to 95 those of its modules, and
// 96 is the one call appearance of a phone without a user. The call server counts in groups instead, by a
// ButtonAddress.
#pragma once

inline constexpr int NO_BUTTON = -1;
inline constexpr int PHONE_BUTTONS = 24;  // small models have fewer: TerminalModel::buttons
inline constexpr int BUTTONS_PER_MODULE = 24;
inline constexpr int MAX_MODULES = 3;
inline constexpr int MAX_CAFB = PHONE_BUTTONS + MAX_MODULES * BUTTONS_PER_MODULE;  // all buttons but NATIVE_BUTTON
inline constexpr int NATIVE_BUTTON = MAX_CAFB;  // the call appearance of a phone without a user

constexpr bool isOrdinaryButton(int index) {
    return index >= 0 && index < MAX_CAFB;
}

// A key or a lamp as the call server names it.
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
inline constexpr ButtonAddress NORMAL_DISPLAY_KEY{2, 2};  // clears what a feature has put on the display
inline constexpr ButtonAddress MESSAGE_KEY{2, 3};

// A group of the call server: its first button, as the phone and as the server number it, and how many there are.
struct ButtonGroup {
    int firstIndex;
    int firstNumber;
    int count;
};
inline constexpr ButtonGroup BUTTON_GROUPS[] = {{0, 7, 24}, {24, 1, 24}, {48, 16, 48}};

// The index of the button with this address, never NATIVE_BUTTON. NO_BUTTON: the address is not that of a button.
constexpr int indexOf(ButtonAddress address) {
    if (address.group < 0 || address.group > 2)
        return NO_BUTTON;
    const ButtonGroup& group = BUTTON_GROUPS[address.group];
    const int place = address.number - group.firstNumber;
    return place >= 0 && place < group.count ? group.firstIndex + place : NO_BUTTON;
}

// The address of the button with this index, which must not be NO_BUTTON. NATIVE_BUTTON has that of the first button.
constexpr ButtonAddress addressOf(int index) {
    index %= NATIVE_BUTTON;
    const int group = (index >= BUTTON_GROUPS[1].firstIndex) + (index >= BUTTON_GROUPS[2].firstIndex);
    return {group, index - BUTTON_GROUPS[group].firstIndex + BUTTON_GROUPS[group].firstNumber};
}
