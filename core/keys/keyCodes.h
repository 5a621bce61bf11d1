// The codes of all keys except those of button modules, as used in key messages. The high byte is the class of the key,
// and the low byte its number in that class.
#pragma once

#include <cstdint>

enum KeyClass : int32_t {
    KEY_CLASS_MASK = 0x7F00,
    KEY_CLASS_DIAL_PAD = 0x100,
    KEY_CLASS_LINE = 0x200,
    KEY_CLASS_CALL = 0x300,   // for call keys, which no model has
    KEY_CLASS_FIXED = 0x400,  // keys with a fixed function, such as Speaker and Contacts
    KEY_CLASS_NAVIGATION = 0x500,
    KEY_CLASS_SOFT = 0x600,
    KEY_CLASS_SIDE = 0x700,
    KEY_CLASS_TOUCH = 0x1000,  // this class and all higher ones are for touches on the display
};

enum KeyCode : int32_t {
    KEY_NUM_0 = 0x100,
    KEY_NUM_1,
    KEY_NUM_2,
    KEY_NUM_3,
    KEY_NUM_4,
    KEY_NUM_5,
    KEY_NUM_6,
    KEY_NUM_7,
    KEY_NUM_8,
    KEY_NUM_9,
    KEY_Star,
    KEY_Pound,

    KEY_La1 = 0x200,  // the line keys, beside the display
    KEY_La2,
    KEY_La3,
    KEY_La4,
    KEY_La5,
    KEY_La6,
    KEY_La7,
    KEY_La8,

    KEY_Speaker = 0x400,
    KEY_Mute = 0x401,
    KEY_VolUp = 0x402,
    KEY_VolDn = 0x403,
    KEY_Headset = 0x404,
    KEY_Phone = 0x405,  // returns to the phone screen, which shows the calls
    KEY_Msg = 0x407,
    KEY_A_MENU = 0x408,  // the key "Menu"
    KEY_Contacts = 0x409,
    KEY_CallLog = 0x40A,
    KEY_Forward = 0x40B,
    KEY_Handset = 0x45E,          // pressed while the handset is lifted
    KEY_WirelessHandset = 0x45F,  // no model has this key

    KEY_NavLeft = 0x500,
    KEY_NavRight,
    KEY_NavUp,
    KEY_NavDown,
    KEY_NavUpPage,
    KEY_NavDownPage,
    KEY_NavOk,

    KEY_Sk1 = 0x600,  // the soft keys, below the display
    KEY_Sk2,
    KEY_Sk3,
    KEY_Sk4,

    KEY_Pr1 = 0x700,  // the side panel of the 5350: eight keys beside its display
    KEY_Pr2,
    KEY_Pr3,
    KEY_Pr4,
    KEY_Pr5,
    KEY_Pr6,
    KEY_Pr7,
    KEY_Pr8,
    KEY_PrShift,  // shows the other page of the side panel

    // Touches on the display, by their function. No current model has a touch screen.
    TOUCH_NoAction = 0x1100,
    TOUCH_Select = 0x1101,
    TOUCH_Delete = 0x1104,
    TOUCH_Back = 0x110A,
    TOUCH_Cancel = 0x110B,
    TOUCH_Backspace = 0x110D,
    TOUCH_Save = 0x1112,
    TOUCH_Process = 0x1113,
    TOUCH_Clear = 0x1115,
    TOUCH_NextField = 0x1118,
    TOUCH_Enter = 0x1121,
    TOUCH_Default = 0x112B,
    TOUCH_Logoff = 0x1130,
    TOUCH_Exit = 0x1146,
    TOUCH_Sleep = 0x1161,
    TOUCH_LightOff = 0x1162,
    TOUCH_Sk3 = 0x117B,
};

constexpr int keyClass(int code) {
    return code & KEY_CLASS_MASK;
}
constexpr int keyIndex(int code) {  // returns the number of the key in its class, from 0
    return code & 0xFF;
}
constexpr bool isDialKey(int code) {
    return code >= KEY_NUM_0 && code <= KEY_Pound;
}

// Returns whether the code is that of a key of any model. Use this to validate codes from outside the process.
constexpr bool isKeyCode(int code) {
    return isDialKey(code) || (code >= KEY_La1 && code <= KEY_La8) || (code >= KEY_Speaker && code <= KEY_Phone) ||
           (code >= KEY_Msg && code <= KEY_Forward) || code == KEY_Handset || code == KEY_WirelessHandset ||
           (code >= KEY_NavLeft && code <= KEY_NavOk) || (code >= KEY_Sk1 && code <= KEY_Sk4) ||
           (code >= KEY_Pr1 && code <= KEY_PrShift);
}
constexpr bool isTouchCode(int code) {
    return code >= KEY_CLASS_TOUCH && code <= (KEY_CLASS_MASK | 0xFF);
}
