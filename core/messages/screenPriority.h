// Who covers whom on the display: the first of these that is wanted is in front.
#pragma once

enum class ScreenPriority {
    craftMenu,
    noLink,
    bargingTransmitPush,
    urgent,  // a pushed page that barges in; what keeps the phone from its network, or a number from being dialled
    bargingReceivePush,
    beforeStart,  // what is asked or said during the start, whose screens would stay in front
    start,        // and the tunnel while it is mended
    registration,
    login,
    transmitPush,
    pushedPage,
    receivePush,
    webPassword,
    power,
    notice,  // most of them
    certificateExpiry,
    application,  // whatever its user opens
};

// The dial pad stays with the phone while such a status screen is in front, unless it takes dial keys.
constexpr bool leavesDialPadToPhone(ScreenPriority priority) {
    return priority == ScreenPriority::power || priority == ScreenPriority::notice;
}
