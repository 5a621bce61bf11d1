// What the dial pad types during text entry: letters or digits. CPanel inherits these names (CPanel::EDIT_LOWER).
#pragma once

struct EditTypes {
    enum EditType {
        EDIT_OFF = 0,  // no text is entered
        EDIT_LOWER = 1,
        EDIT_UPPER = 2,
        EDIT_CAPITALISED = 3,  // each word begins with a capital letter
        EDIT_DIGITS = 4,       // digits, star and pound
        EDIT_DIGITS_ONLY = 5,  // digits without star and pound
        EDIT_ASCII = 6,        // all ASCII characters: for screens without soft keys for letter case and symbols
        // The same as the types 1 to 4, but the user cannot switch to another type.
        EDIT_FIXED_LOWER = 10,
        EDIT_FIXED_UPPER = 11,
        EDIT_FIXED_CAPITALISED = 12,
        EDIT_FIXED_DIGITS = 13,
    };

    // Returns the next type for the soft key that switches it. Only the types 1 to 4 change.
    static constexpr int nextEditType(int type) {
        return type < EDIT_LOWER || type > EDIT_DIGITS ? type : type % EDIT_DIGITS + 1;
    }
};
