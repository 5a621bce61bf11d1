/*
 * Translates the subtype of a hook message into an input and its side effects. Most subtypes have
 * a fixed row in a table, but an alert and a disconnection depend on settings and are resolved
 * first, at the time of the message.
 */
#include "manager/audio/audio/control/hookMessages.h"

#include "core/messages/messages.h"
#include "manager/audio/audio/preferredPath.h"
#include "manager/data/setting.h"

namespace {

using enum HookInput;
using enum HookEvent::Effect;

constexpr struct {
    int subType;
    // A row without effects, such as the one for stSPEAKERON, gets 0.
    HookEvent event;
} EVENTS[] = {
    {stHANDOFFHK, {handsetLifted, ENDS_SERVER_MUTE}},
    {stHANDONHK, {handsetReplaced, ENDS_SERVER_MUTE}},
    {stSPKRBTN, {speakerButton, ENDS_SERVER_MUTE}},
    {stSPEAKERON, {speakerOn}},
    {stSPEAKEROFF, {speakerOff, ENDS_SERVER_MUTE}},
    {stHEADBTN, {headsetButton, ENDS_SERVER_MUTE}},
    {stHEADSETON, {headsetOn}},
    {stHEADSETOFF, {headsetOff, ENDS_SERVER_MUTE}},
    // The next four are named after the previous state.
    {stHEADBTNON, {headsetOff, ENDS_SERVER_MUTE | FROM_WIRELESS_HEADSET}},
    {stHEADBTNOFF, {headsetOn, FROM_WIRELESS_HEADSET}},
    {stWI_HEAD_REQ_ON, {headsetOff, ENDS_SERVER_MUTE}},
    {stWI_HEAD_REQ_OFF, {headsetOn}},
    {stBT_HND_BTN, {bluetoothHandsetButton}},
    {stBT_HEAD_BTN, {bluetoothHeadsetButton, ENDS_SERVER_MUTE}},
    {stBT_OFF_CRADLE, {bluetoothOffCradle}},
};

// The headset may remain in use between calls (HEADSYS).
HookInput disconnection() {
    constexpr int HEADSET_STAYS = 1;
    // Tests a single bit: a setting of 3 gives 3 & 1 = 1, hence speakerOff, which leaves a headset
    // in use. A setting of 2 gives 0, hence allOff.
    return setting<eDATA_HEADSYS>() & HEADSET_STAYS ? speakerOff : allOff;
}

}  // namespace

std::optional<HookEvent> hookEventOf(int subType) {
    if (subType == stAlertMsg)
        return HookEvent{prefersHeadset() ? headsetOn : speakerOn};
    if (subType == stDISCONNECT)
        return HookEvent{disconnection()};
    for (const auto& row : EVENTS)
        if (row.subType == subType)
            return row.event;
    // The caller then reports the message as not handled.
    return std::nullopt;
}
