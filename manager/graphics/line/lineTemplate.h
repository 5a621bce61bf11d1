// Templates define which fields a line has, their widths and their positions. All are in lineTemplates.def.
#pragma once

#include <array>
#include <cstdint>

// What a field shows. The comments name the member of LineField that is read; MLS means a text in the phone's language.
enum FieldKind : int32_t {
    UI_FIELD_SPACE = 0,           // an empty space; two pixels if its width is AUTOMATIC
    UI_FIELD_TEXT = 1,            // text
    UI_FIELD_TEXT_TAIL = 2,       // text; if it is too long, its start is cut off
    UI_FIELD_PASSWORD = 3,        // text, masked with stars
    UI_FIELD_TEXT_MARKED = 4,     // text, with markLength inverted characters from markStart on
    UI_FIELD_MLS = 6,             // value: a text id
    UI_FIELD_ICON = 8,            // value: an icon id
    UI_FIELD_EMPTY = 10,          // nothing, and no space; the application may keep a value here
    UI_FIELD_RANGE_A = 11,        // value: the level of a bar for the contrast
    UI_FIELD_RANGE_B = 12,        // value: the level of a bar for the brightness
    UI_FIELD_OPEN_BRACKET = 14,   // "["
    UI_FIELD_CLOSE_BRACKET = 15,  // "]"
    UI_FIELD_DOTS = 16,           // the dots from markStart to lastDot, in a row of 20, to show progress
    UI_FIELD_FONT = 17,           // nothing; text: the language whose font the next fields use
    UI_FIELD_ICON_ALT = 19,       // value: an icon id; no gap follows it
    UI_FIELD_PROGRESS = 26,       // value: the length of a bar in pixels; only on the 320 x 240 display
    UI_FIELD_MARKER = 27,         // value: an icon id; unlike in UI_FIELD_ICON, ICON_BLANK uses no space

    // --- Not used by the phone ---
    UI_FIELD_TEXT_CONDENSED = 5,    // text, with reduced letter spacing
    UI_FIELD_MLS_TAIL = 7,          // value: a text id; if the text is too long, its start is cut off
    UI_FIELD_TEXT_ALT = 9,          // the same as UI_FIELD_TEXT
    UI_FIELD_RANGE_C = 13,          // value: the level of a bar for a volume
    UI_FIELD_COLOR = 18,            // nothing; value: the colour of the next fields
    UI_FIELD_BACKGROUND_ICON = 20,  // value: an icon id; drawn below the other fields
    UI_FIELD_OVERLAY_TEXT = 21,     // text, drawn over the other fields
    UI_FIELD_OVERLAY_MLS = 22,      // value: a text id; drawn over the other fields
    UI_FIELD_EMPTY_ALT = 23,        // the same as UI_FIELD_EMPTY
    UI_FIELD_SOFTKEY_MLS = 24,      // the text set by CWidget::setFieldMLS, as the label of a key
    UI_FIELD_SOFTKEY_TEXT = 25,     // text, as the label of a key
};

struct FieldTemplate {
    int32_t kind = UI_FIELD_SPACE;  // a FieldKind
    // In pixels, or in percent of the line if negative: -34 is 34 percent. AUTOMATIC (widget.h) fits the content.
    int32_t width = 0;
    // The left edge in pixels. A negative value is in percent of the line, and the field is further right if that
    // position is occupied. AUTOMATIC: at the left end of the free space, or at its right end with ALIGN_RIGHT.
    int32_t left = 0;
    int32_t alignment = 0;  // an Alignment. With an AUTOMATIC width, ALIGN_CENTRE centres in the free space

    bool operator==(const FieldTemplate&) const = default;
};

// The order in which the fields are placed. If the line is full, later fields are truncated or left out.
enum Placement {
    IN_ORDER = 0,
    ENDS_FIRST = 2,            // the first field, the last field, then the others in order
    LAST_FIRST = 3,            // the last field, then the others in order
    LAST_TWO_FIRST = 6,        // the last two fields, then the others in order
    ENDS_FIRST_BACKWARDS = 8,  // the last field, the first field, then the others from the end
    AROUND_CENTRE = 11,        // fields 0 to 5 from the left, the fields from 7 on from the right, then field 6 between
    // The last two fields, then title and sub-title, or only the sub-title if there is no space for both.
    TITLE_OR_SUBTITLE = 14,

    // --- Not used by the phone ---
    BACKWARDS = 1,              // the last field first
    LAST_AT_EDGE = 4,           // as LAST_FIRST; the last field also uses the right margin
    FIRST_THEN_BACKWARDS = 5,   // the first field with the space or divider after it, then the others from the end
    LAST_FIVE_AT_EDGE = 7,      // the last five fields, which also use the right margin, then the others in order
    COLOURED_VALUE = 12,        // in order; the second text has the colour of a selected line
    COLOURED_VALUE_FIRST = 13,  // the second field, in that colour, then the first one
};

struct LineTemplate {
    static constexpr int FIELDS = 15;

    // For lines with a text that the user can edit while the line is selected.
    int editField = -1;   // the number of the edited field; -1 if there is none
    int editLength = -1;  // the maximum length of the text; -1 without editField
    int editKeys = 0;     // the soft keys during text entry: a CSoftkeyPanel::EditSet
    int editMode = 0;     // what the dial pad types: an EditType

    int fieldCount = 0;
    Placement placement = IN_ORDER;
    std::array<FieldTemplate, FIELDS> fields;
};

constexpr int LINE_TEMPLATES = 208;  // ids are below this

// Template ids. The comments in lineTemplates.def describe the content of the fields.
enum LineTemplateId {
#define LINE(id, name, ...) name = id,
#define EDIT LINE
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
};

// Returns LINE_TEXT, a single text, for an id without a template.
const LineTemplate& lineTemplate(int templateId);
