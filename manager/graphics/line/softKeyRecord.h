// One soft key, as every application describes it.
#pragma once

#include <cstddef>
#include <cstdint>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/twoColourPicture.h"

// What a key is, and what a press on it answers. Those below 0 belong to the panel: they edit text, save or go back.
enum SoftKeyType : int32_t {
    SOFTKEY_NONE = -17,
    // This and the next four only show, and answer SOFTKEY_SAVE, while there is something to confirm.
    SOFTKEY_SAVE = -16,
    SOFTKEY_ENTER = -15,
    SOFTKEY_ACCEPT = -14,
    SOFTKEY_SUBMIT = -13,
    SOFTKEY_DONE = -12,
    SOFTKEY_INSERT = -11,
    SOFTKEY_CANCEL = -10,
    SOFTKEY_BACK = -9,
    SOFTKEY_BACKSPACE = -8,
    SOFTKEY_EDIT_TYPE = -7,
    SOFTKEY_SYMBOL = -6,
    SOFTKEY_CLEAR = -5,
    SOFTKEY_MORE = -4,
    SOFTKEY_OWN_TEXT = -2,     // label
    SOFTKEY_OWN_TEXT_ID = -1,  // labelId
    SOFTKEY_SLEEP = 0,
    SOFTKEY_BACKLIGHT = 1,
    SOFTKEY_RECORD = 2,
    SOFTKEY_STOP = 3,
    SOFTKEY_TEXT = 4,            // label
    SOFTKEY_FONT_TEXT = 5,       // label in the size nFontValue
    SOFTKEY_TEXT_ID = 6,         // labelId
    SOFTKEY_ICON = 7,            // labelId, selected
    SOFTKEY_PLAIN_ICON = 8,      // labelId, without the key's own background
    SOFTKEY_PICTURE = 9,         // picture
    SOFTKEY_PLAIN_PICTURE = 10,  //
    SOFTKEY_TWO_COLOUR = 11,     // twoColourPicture
    SOFTKEY_PLAIN_TWO_COLOUR = 12,
};

constexpr bool isConfirmKey(int type) {
    return type >= SOFTKEY_SAVE && type <= SOFTKEY_DONE;
}

struct D_SOFTKEY {
    static constexpr int LABEL_LENGTH = 9;

    int32_t nType = SOFTKEY_NONE;
    int32_t nFontValue = 0;
    bool bHighlighted = false;
    int32_t nTextColor = 0;
    int32_t nBackColor = 0;  // COLOUR_HIGHLIGHT and COLOUR_DARK_RED, the emergency key, have a picture of their own
    int32_t nTouchCode = 0;  // key code that a touch sends
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int32_t labelId = 0;  // text id or icon id

    // Only read while the record is handed to a panel, which keeps a picture of its own.
    const void* picture = nullptr;  // JPEG or PNG
    size_t pictureBytes = 0;
    const TwoColourPicture* twoColourPicture = nullptr;

    bool operator==(const D_SOFTKEY&) const = default;
};

// As a panel keeps it.
inline D_SOFTKEY withoutPictures(D_SOFTKEY key) {
    key.picture = nullptr;
    key.pictureBytes = 0;
    key.twoColourPicture = nullptr;
    return key;
}

// Makes it an empty position again.
void InitFieldDescriptor(D_SOFTKEY* key);
