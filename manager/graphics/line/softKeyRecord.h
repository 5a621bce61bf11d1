// Describes one soft key: a key below the display whose label the screen chooses. Applications fill these records.
#pragma once

#include <cstddef>
#include <cstdint>

#include "core/text/unicodeChar.h"
#include "manager/graphics/display/twoColourPicture.h"

// What the key shows, and what CPanel::handleKey returns when it is pressed. The panel has a label for the type, unless
// a comment names the member of D_SOFTKEY that is shown.
//
// The application does what the key says. The panel itself does so for SOFTKEY_MORE and, while the user types a text,
// for the types from SOFTKEY_INSERT to SOFTKEY_BACKLIGHT, but not for the two with OWN in their names.
enum SoftKeyType : int32_t {
    SOFTKEY_NONE = -17,  // an empty position
    // SOFTKEY_SAVE to SOFTKEY_DONE show only while there is something to confirm: CPanel::setSoftKeyState tells that. A
    // press on any of them returns SOFTKEY_SAVE.
    SOFTKEY_SAVE = -16,
    SOFTKEY_ENTER = -15,
    SOFTKEY_ACCEPT = -14,
    SOFTKEY_SUBMIT = -13,
    SOFTKEY_DONE = -12,
    SOFTKEY_INSERT = -11,  // inserts the symbol that is selected in the symbol picker
    SOFTKEY_CANCEL = -10,  // the panel only deletes the typed text: the application ends the text entry
    SOFTKEY_BACK = -9,
    SOFTKEY_BACKSPACE = -8,  // shows only while there is a typed text, as does SOFTKEY_CLEAR
    SOFTKEY_EDIT_TYPE = -7,  // changes between letters and digits (editType.h)
    SOFTKEY_SYMBOL = -6,     // opens the symbol picker
    SOFTKEY_CLEAR = -5,
    SOFTKEY_MORE = -4,  // shows the next keys, when there are more than positions
    // These differ from SOFTKEY_TEXT and SOFTKEY_TEXT_ID in what a press returns: SOFTKEY_OWN_TEXT for both.
    SOFTKEY_OWN_TEXT = -2,     // label
    SOFTKEY_OWN_TEXT_ID = -1,  // labelId
    SOFTKEY_SLEEP = 0,         // ends the VPN tunnel until the user activates it again (sleepMode.h)
    SOFTKEY_BACKLIGHT = 1,     // switches the light of the display off
    SOFTKEY_RECORD = 2,
    SOFTKEY_STOP = 3,
    SOFTKEY_TEXT = 4,       // label
    SOFTKEY_FONT_TEXT = 5,  // label, in the size nFontValue
    // A press on any of the types from here on returns SOFTKEY_TEXT.
    SOFTKEY_TEXT_ID = 6,            // labelId
    SOFTKEY_ICON = 7,               // labelId: an icon in its selected form
    SOFTKEY_PLAIN_ICON = 8,         // labelId: an icon. The PLAIN types do not look like a key: they have no ground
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
    bool bHighlighted = false;     // the key stands out. In a StatusLineRecord it also makes a confirm key show
    // Palette indexes for the label and the key. If both are the same, the key has its usual colours. For nBackColor
    // only COLOUR_HIGHLIGHT and COLOUR_DARK_RED (the emergency key) look different from the others.
    int32_t nTextColor = 0;
    int32_t nBackColor = 0;
    int32_t nTouchCode = 0;  // the key code for a touch on the display. The panel does not use it
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int32_t labelId = 0;  // a text id or an icon id, as the type says

    // A panel copies the pictures when it gets the record. They may go afterwards. Lines and status screens show none.
    const void* picture = nullptr;  // a JPEG or PNG of pictureBytes
    size_t pictureBytes = 0;
    const TwoColourPicture* twoColourPicture = nullptr;

    bool operator==(const D_SOFTKEY&) const = default;
};

// The same record without its pointers, which may not outlive the call that hands it over.
inline D_SOFTKEY withoutPictures(D_SOFTKEY key) {
    key.picture = nullptr;
    key.pictureBytes = 0;
    key.twoColourPicture = nullptr;
    return key;
}

// Makes the key an empty position.
void InitFieldDescriptor(D_SOFTKEY* key);
