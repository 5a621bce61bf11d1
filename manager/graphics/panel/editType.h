// What the dial pad gives while a text is entered. A panel inherits these names: CPanel::EDIT_LOWER.
#pragma once

struct EditTypes {
    enum EditType {
        EDIT_OFF = 0,
        EDIT_LOWER = 1,
        EDIT_UPPER = 2,
        EDIT_CAPITALISED = 3,
        EDIT_DIGITS = 4,
        EDIT_DIGITS_ONLY = 5,  // without star and pound
        EDIT_ASCII = 6,
        // The first four again, for fields in which the user cannot change the type.
        EDIT_FIXED_LOWER = 10,
        EDIT_FIXED_UPPER = 11,
        EDIT_FIXED_CAPITALISED = 12,
        EDIT_FIXED_DIGITS = 13,
    };

    // The user goes round the first four with a soft key.
    static constexpr int nextEditType(int type) {
        return type < EDIT_LOWER || type > EDIT_DIGITS ? type : type % EDIT_DIGITS + 1;
    }
};
