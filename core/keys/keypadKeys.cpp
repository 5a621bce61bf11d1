#include "core/keys/keypadKeys.h"

#include <linux/input-event-codes.h>

#include <algorithm>

namespace {

// clang-format off: one row per line
constexpr KeypadKey KEYS[] = {
    {KEY_NUM_0, KEY_NUMERIC_0, "0"},
    {KEY_NUM_1, KEY_NUMERIC_1, "1"},
    {KEY_NUM_2, KEY_NUMERIC_2, "2"},
    {KEY_NUM_3, KEY_NUMERIC_3, "3"},
    {KEY_NUM_4, KEY_NUMERIC_4, "4"},
    {KEY_NUM_5, KEY_NUMERIC_5, "5"},
    {KEY_NUM_6, KEY_NUMERIC_6, "6"},
    {KEY_NUM_7, KEY_NUMERIC_7, "7"},
    {KEY_NUM_8, KEY_NUMERIC_8, "8"},
    {KEY_NUM_9, KEY_NUMERIC_9, "9"},
    {KEY_Star, KEY_NUMERIC_STAR, "*"},
    {KEY_Pound, KEY_NUMERIC_POUND, "#"},
    {KEY_La1, KEY_F1, "line1"},
    {KEY_La2, KEY_F2, "line2"},
    {KEY_La3, KEY_F3, "line3"},
    {KEY_La4, KEY_F4, "line4"},
    {KEY_La5, KEY_F5, "line5"},
    {KEY_La6, KEY_F6, "line6"},
    {KEY_La7, KEY_F7, "line7"},
    {KEY_La8, KEY_F8, "line8"},
    {KEY_Speaker, KEY_SOUND, "speaker"},
    {KEY_Headset, KEY_MEDIA, "headset"},
    {KEY_Handset, KEY_PHONE, "handset"},
    {KEY_Mute, KEY_MUTE, "mute"},
    {KEY_VolUp, KEY_VOLUMEUP, "volume+"},
    {KEY_VolDn, KEY_VOLUMEDOWN, "volume-"},
    {KEY_Phone, KEY_HOMEPAGE, "phone"},
    {KEY_Msg, KEY_MAIL, "message"},
    {KEY_A_MENU, KEY_MENU, "menu"},
    {KEY_Contacts, KEY_ADDRESSBOOK, "contacts"},
    {KEY_CallLog, KEY_LIST, "history"},
    {KEY_Forward, KEY_FORWARDMAIL, "forward"},
    {KEY_NavLeft, KEY_LEFT, "left"},
    {KEY_NavRight, KEY_RIGHT, "right"},
    {KEY_NavUp, KEY_UP, "up"},
    {KEY_NavDown, KEY_DOWN, "down"},
    {KEY_NavUpPage, KEY_PAGEUP, "pageup"},
    {KEY_NavDownPage, KEY_PAGEDOWN, "pagedown"},
    {KEY_NavOk, KEY_OK, "ok"},
    {KEY_Sk1, KEY_F13, "sk1"},
    {KEY_Sk2, KEY_F14, "sk2"},
    {KEY_Sk3, KEY_F15, "sk3"},
    {KEY_Sk4, KEY_F16, "sk4"},
};
// clang-format on

}  // namespace

std::span<const KeypadKey> keypadKeys() {
    return KEYS;
}

int keyCodeOfLinuxKey(int number) {
    const auto* key = std::ranges::find(KEYS, number, &KeypadKey::number);
    return key == std::end(KEYS) ? 0 : key->code;
}

int linuxKeyOf(int code) {
    const auto* key = std::ranges::find(KEYS, code, &KeypadKey::code);
    return key == std::end(KEYS) ? 0 : key->number;
}
