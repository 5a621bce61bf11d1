// Which screen is in front when several are wanted at the same time: the one that comes first in this list.
#pragma once

enum class ScreenPriority {
    craftMenu,  // the menu for administrators
    noLink,     // the network cable has no link
    // A push is something that a server sends to the phone; a barging one may interrupt a call. A transmit push sends
    // the user's voice to the server, and a receive push plays sound.
    bargingTransmitPush,
    urgent,  // a barging page, or trouble with the network or a dialled number
    bargingReceivePush,
    aboveStart,    // questions and notices that must cover the screens of the start
    start,         // the screens of the start, and the one that shows how a broken VPN tunnel is built again
    registration,  // how the search for a call server goes on
    login,
    transmitPush,
    pushedPage,
    receivePush,
    webPassword,  // a web server asks for user name and password
    power,        // warnings that a device needs too much power
    notice,       // an ordinary notice
    certificateExpiry,
    application,  // an application that the user has opened
};

// True: notices of this priority let the user dial, whatever FocusClaim::dialOut says.
constexpr bool leavesDialPadToPhone(ScreenPriority priority) {
    return priority == ScreenPriority::power || priority == ScreenPriority::notice;
}
