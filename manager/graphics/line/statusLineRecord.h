// What one line shows: the record that every screen fills for every line.
//
// The template that lineMode names says which fields the line has and of what kind; the kind says which member of a
// field is read.
#pragma once

#include <array>
#include <cstdint>

#include "core/text/unicodeChar.h"
#include "manager/graphics/line/lineTemplate.h"
#include "manager/graphics/line/softKeyRecord.h"

struct LineField {
    static constexpr int LENGTH = 50;

    UNICODE_CHAR text[LENGTH + 1] = {};
    int32_t value = 0;      // text id, icon id, level, colour or progress
    int16_t markStart = 0;  // marked part of a text, or first level dot
    int16_t markLength = 0;
    int16_t lastDot = 0;
    int32_t variant = 0;  // 1: a soft-key label that is pressed

    void setText(const UNICODE_CHAR* newText);  // cut to LENGTH; null empties it
    bool operator==(const LineField&) const = default;
};

struct StatusLineRecord {
    static constexpr int FIELDS = LineTemplate::FIELDS;
    static constexpr int SOFT_KEYS = 16;
    static constexpr int HIGHEST_LINE_MODE = 255;

    bool refresh = true;    // ask for this line again whenever the panel is drawn anew
    int32_t lineMode = -1;  // template id; out of range: the line keeps the one it has
    std::array<LineField, FIELDS> fields;

    // Shown by the panel while the line is selected. A text id of 1 or more goes before the text.
    UNICODE_CHAR prompt[LineField::LENGTH + 1] = {};
    int32_t promptMLS = 0;
    UNICODE_CHAR subTitle[LineField::LENGTH + 1] = {};
    int32_t subTitleMLS = 0;
    int32_t subTitleAlign = 1;
    int32_t softKeyCount = 0;  // 1 to 15: these instead of the panel's own
    std::array<D_SOFTKEY, SOFT_KEYS> softKeys;

    bool hasAppFlags = false;
    uint16_t appFlags = 0;
    int32_t columns = 1;    // 2: the fields stand in the right half
    int32_t stateIcon = 0;  // a WidgetIcon, which chooses the picture behind the line

    // The small-office server describes the fields of its lines itself.
    int32_t zpxFieldCount = 0;
    std::array<FieldTemplate, FIELDS> zpxFields;
    int16_t zpxOrder = 0;  // LAST_FIRST; any other: in order

    bool namesTemplate() const { return lineMode >= 0 && lineMode <= HIGHEST_LINE_MODE; }
    bool operator==(const StatusLineRecord&) const = default;
};

// Makes a record as good as new.
void InitLineTemplate(StatusLineRecord* record);
