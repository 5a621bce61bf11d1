// If several screens want the display at the same time, the one whose priority comes first in this list is shown.
#pragma once

enum class ScreenPriority {
    craftMenu,  // the menu for administrators
    noLink,     // the network cable has no link
    // A server pushes content to the phone; a barging push may interrupt a call. A transmit push sends the user's voice
    // to the server, and a receive push plays audio.
    bargingTransmitPush,
    urgent,  // a barging page, or a problem with the network or a dialled number
    bargingReceivePush,
    aboveStart,    // prompts and notices that must cover the boot screens
    start,         // the boot screens, and the progress of restoring a broken VPN tunnel
    registration,  // the progress of the search for a call server
    login,
    transmitPush,
    pushedPage,
    receivePush,
    webPassword,  // a web server asks for user name and password
    power,        // warnings that a device needs too much power
    notice,       // any other notice
    certificateExpiry,
    application,  // an application that the user has opened
};

// Returns whether notices of this priority let the user dial regardless of FocusClaim::dialOut.
constexpr bool leavesDialPadToPhone(ScreenPriority priority) {
    return priority == ScreenPriority::power || priority == ScreenPriority::notice;
}
