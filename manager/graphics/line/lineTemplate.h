// How a line is laid out: the kinds, widths and places of its fields.
#pragma once

#include <array>
#include <cstdint>

enum FieldKind : int32_t {
    UI_FIELD_SPACE = 0,
    UI_FIELD_TEXT = 1,
    UI_FIELD_TEXT_TAIL = 2,  // keeps its end in view
    UI_FIELD_PASSWORD = 3,
    UI_FIELD_TEXT_MARKED = 4,
    UI_FIELD_TEXT_CONDENSED = 5,
    UI_FIELD_MLS = 6,
    UI_FIELD_MLS_TAIL = 7,
    UI_FIELD_ICON = 8,
    UI_FIELD_TEXT_ALT = 9,
    UI_FIELD_EMPTY = 10,
    UI_FIELD_RANGE_A = 11,  // level bars: contrast, brightness, volume
    UI_FIELD_RANGE_B = 12,
    UI_FIELD_RANGE_C = 13,
    UI_FIELD_OPEN_BRACKET = 14,
    UI_FIELD_CLOSE_BRACKET = 15,
    UI_FIELD_DOTS = 16,
    UI_FIELD_FONT = 17,   // language of the fields after it
    UI_FIELD_COLOR = 18,  // text colour of the fields after it
    UI_FIELD_ICON_ALT = 19,
    UI_FIELD_BACKGROUND_ICON = 20,
    UI_FIELD_OVERLAY_TEXT = 21,
    UI_FIELD_OVERLAY_MLS = 22,
    UI_FIELD_EMPTY_ALT = 23,
    UI_FIELD_SOFTKEY_MLS = 24,
    UI_FIELD_SOFTKEY_TEXT = 25,
    UI_FIELD_PROGRESS = 26,
    UI_FIELD_MARKER = 27,  // an icon that most lines leave blank; then it takes no room
};

// Widths and places below 0 are percentages of the line; such a place gives way to the fields before it.
struct FieldTemplate {
    int32_t kind = UI_FIELD_SPACE;
    int32_t width = 0;  // AUTOMATIC: as its content
    int32_t left = 0;   // AUTOMATIC: after the field before it
    int32_t alignment = 0;

    bool operator==(const FieldTemplate&) const = default;
};

// Which fields get their room first. The others share the rest, one after the other.
enum Placement {
    IN_ORDER = 0,
    BACKWARDS = 1,
    ENDS_FIRST = 2,  // the first and the last one
    LAST_FIRST = 3,
    LAST_AT_EDGE = 4,          // likewise, without the right margin
    FIRST_THEN_BACKWARDS = 5,  // a space and a divider stay with the first one
    LAST_TWO_FIRST = 6,
    LAST_FIVE_AT_EDGE = 7,
    ENDS_FIRST_BACKWARDS = 8,  // then the others from the last to the first
    AROUND_CENTRE = 11,        // six from the left, the others from the right, field 6 between them
    COLOURED_VALUE = 12,       // in order, the second text in a colour of its own
    COLOURED_VALUE_FIRST = 13,
    TITLE_OR_SUBTITLE = 14,  // the last two first; a sub-title without room behind the title shows alone: it says more
};

struct LineTemplate {
    static constexpr int FIELDS = 15;

    int editField = -1;
    int editLength = -1;
    int editParameter = 0;  // a CSoftkeyPanel::EditSet
    int editMode = 0;       // the EditType of the panel while the line is selected
    int fieldCount = 0;
    Placement placement = IN_ORDER;
    std::array<FieldTemplate, FIELDS> fields;
};

constexpr int LINE_TEMPLATES = 208;

// The ids of the templates. Their table says what goes into each field.
enum LineTemplateId {
#define LINE(id, name, ...) name = id,
#define EDIT LINE
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
};

// LINE_TEXT for an id without one. Lives as long as the process.
const LineTemplate& lineTemplate(int templateId);
