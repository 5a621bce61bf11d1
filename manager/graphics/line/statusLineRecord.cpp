/*
 * Resets the records that describe a line and its soft keys, and copies texts into their fields.
 */
#include "manager/graphics/line/statusLineRecord.h"

#include <algorithm>

void LineField::setText(const UNICODE_CHAR* newText) {
    // Clearing all units first guarantees the terminator after 50 copied units, and leaves no old
    // characters that would make operator== report a difference.
    std::fill(std::begin(text), std::end(text), 0);
    for (int i = 0; newText && newText[i] && i < LENGTH; ++i)
        text[i] = newText[i];
}

void InitLineTemplate(StatusLineRecord* record) {
    *record = StatusLineRecord{};
}

void InitFieldDescriptor(D_SOFTKEY* key) {
    *key = D_SOFTKEY{};
}
