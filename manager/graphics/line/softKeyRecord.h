// Describes one soft key: a key below the display with a label chosen by the screen. Applications fill these records.
#pragma once

#include <cstddef>
#include <cstdint>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/twoColourPicture.h"

// What the key shows, and what CPanel::handleKey returns when it is pressed. The panel has a built-in label for each
// type, except where a comment names the member of D_SOFTKEY that is shown.
//
// The application executes the action of the key. The panel itself does so for SOFTKEY_MORE and, during text entry, for
// the types from SOFTKEY_INSERT to SOFTKEY_BACKLIGHT except the two with OWN in their names.
enum SoftKeyType : int32_t {
    SOFTKEY_NONE = -17,  // an empty position
    // SOFTKEY_SAVE to SOFTKEY_DONE are shown only if there is something to confirm (CPanel::setSoftKeyState). Pressing
    // any of them returns SOFTKEY_SAVE.
    SOFTKEY_SAVE = -16,
    SOFTKEY_ENTER = -15,
    SOFTKEY_ACCEPT = -14,
    SOFTKEY_SUBMIT = -13,
    SOFTKEY_DONE = -12,
    SOFTKEY_INSERT = -11,  // inserts the selected symbol of the symbol picker
    SOFTKEY_CANCEL = -10,  // the panel only deletes the typed text; the application ends the text entry
    SOFTKEY_BACK = -9,
    SOFTKEY_BACKSPACE = -8,  // shown only if there is a typed text, like SOFTKEY_CLEAR
    SOFTKEY_EDIT_TYPE = -7,  // switches between letters and digits (editType.h)
    SOFTKEY_SYMBOL = -6,     // opens the symbol picker
    SOFTKEY_CLEAR = -5,
    SOFTKEY_MORE = -4,  // shows the next keys, if there are more keys than positions
    // The same as SOFTKEY_TEXT and SOFTKEY_TEXT_ID, except that pressing either returns SOFTKEY_OWN_TEXT.
    SOFTKEY_OWN_TEXT = -2,     // label
    SOFTKEY_OWN_TEXT_ID = -1,  // labelId
    SOFTKEY_SLEEP = 0,         // closes the VPN tunnel until the user activates it again (sleepMode.h)
    SOFTKEY_BACKLIGHT = 1,     // switches the backlight off
    SOFTKEY_RECORD = 2,
    SOFTKEY_STOP = 3,
    SOFTKEY_TEXT = 4,       // label
    SOFTKEY_FONT_TEXT = 5,  // label, in the size nFontValue
    // Pressing any of the following types returns SOFTKEY_TEXT.
    SOFTKEY_TEXT_ID = 6,            // labelId
    SOFTKEY_ICON = 7,               // labelId: an icon in its selected form
    SOFTKEY_PLAIN_ICON = 8,         // labelId: an icon. Unlike other keys, the PLAIN types have no background
    SOFTKEY_PICTURE = 9,            // picture
    SOFTKEY_PLAIN_PICTURE = 10,     // picture
    SOFTKEY_TWO_COLOUR = 11,        // twoColourPicture
    SOFTKEY_PLAIN_TWO_COLOUR = 12,  // twoColourPicture
};

constexpr bool isConfirmKey(int type) {  // "Save", "Enter", "Accept", "Submit" or "Done"
    return type >= SOFTKEY_SAVE && type <= SOFTKEY_DONE;
}

struct D_SOFTKEY {
    static constexpr int LABEL_LENGTH = 9;

    int32_t nType = SOFTKEY_NONE;  // a SoftKeyType
    int32_t nFontValue = 0;        // for SOFTKEY_FONT_TEXT: a FontSizeCode, or pixels
    bool bHighlighted = false;     // a highlighted confirm key of a StatusLineRecord is also enabled
    // Palette indexes for the label and the key; if they are equal, the key has its default colours. For nBackColor,
    // only COLOUR_HIGHLIGHT and COLOUR_DARK_RED (the emergency key) differ from the default.
    int32_t nTextColor = 0;
    int32_t nBackColor = 0;
    int32_t nTouchCode = 0;  // the key code for a touch on the display; ignored by the panel
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int32_t labelId = 0;  // a text id or an icon id, depending on the type

    // Panels copy the pictures, so the caller may free them afterwards. Lines and status screens show no pictures.
    const void* picture = nullptr;  // a JPEG or PNG of pictureBytes
    size_t pictureBytes = 0;
    const TwoColourPicture* twoColourPicture = nullptr;

    bool operator==(const D_SOFTKEY&) const = default;
};

// Returns the record without its pointers, which may be invalid after the call that passes them.
inline D_SOFTKEY withoutPictures(D_SOFTKEY key) {
    key.picture = nullptr;
    key.pictureBytes = 0;
    key.twoColourPicture = nullptr;
    return key;
}

// Resets the key to an empty position.
void InitFieldDescriptor(D_SOFTKEY* key);
