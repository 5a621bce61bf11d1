// Templates: each says which fields a line has, how wide they are, and where they stand. All are in lineTemplates.def.
#pragma once

#include <array>
#include <cstdint>

// What a field shows. A comment names the member of LineField that is read; MLS means a text of the phone's language.
enum FieldKind : int32_t {
    UI_FIELD_SPACE = 0,             // nothing
    UI_FIELD_TEXT = 1,              // text
    UI_FIELD_TEXT_TAIL = 2,         // text. If it is too long, its end shows and not its start
    UI_FIELD_PASSWORD = 3,          // text, as stars
    UI_FIELD_TEXT_MARKED = 4,       // text. From markStart on, markLength characters have exchanged colours
    UI_FIELD_TEXT_CONDENSED = 5,    // text, with its letters closer together
    UI_FIELD_MLS = 6,               // value: a text id
    UI_FIELD_MLS_TAIL = 7,          // value: a text id. If the text is too long, its end shows
    UI_FIELD_ICON = 8,              // value: an icon id
    UI_FIELD_TEXT_ALT = 9,          // text: the same as UI_FIELD_TEXT
    UI_FIELD_EMPTY = 10,            // nothing; the application may keep a value here
    UI_FIELD_RANGE_A = 11,          // value: the level of a bar for the contrast
    UI_FIELD_RANGE_B = 12,          // value: the level of a bar for the brightness
    UI_FIELD_RANGE_C = 13,          // value: the level of a bar for a volume
    UI_FIELD_OPEN_BRACKET = 14,     // "["
    UI_FIELD_CLOSE_BRACKET = 15,    // "]"
    UI_FIELD_DOTS = 16,             // the dots from markStart to lastDot, in a row with room for 20
    UI_FIELD_FONT = 17,             // nothing. text: the language whose font the next fields have
    UI_FIELD_COLOR = 18,            // nothing. value: the colour of the next fields
    UI_FIELD_ICON_ALT = 19,         // value: an icon id; no gap follows it
    UI_FIELD_BACKGROUND_ICON = 20,  // value: an icon id. The icon lies below the other fields
    UI_FIELD_OVERLAY_TEXT = 21,     // text, over the other fields
    UI_FIELD_OVERLAY_MLS = 22,      // value: a text id. The text lies over the other fields
    UI_FIELD_EMPTY_ALT = 23,        // nothing: the same as UI_FIELD_EMPTY
    UI_FIELD_SOFTKEY_MLS = 24,      // the text that CWidget::setFieldMLS has set, as the label of a key
    UI_FIELD_SOFTKEY_TEXT = 25,     // text, as the label of a key
    UI_FIELD_PROGRESS = 26,         // value: the length of a bar in pixels. Only the 320 x 240 display shows it
    UI_FIELD_MARKER = 27,           // value: an icon id. ICON_BLANK takes no room, unlike in UI_FIELD_ICON
};

struct FieldTemplate {
    int32_t kind = UI_FIELD_SPACE;  // a FieldKind
    // In pixels. AUTOMATIC (widget.h): as wide as its content. Below 0: percent of the line, so -34 means 34 percent.
    int32_t width = 0;
    // Where the field begins, in pixels. Below 0: percent of the line, or further right if that place is taken.
    // AUTOMATIC: the field lies at the left end of the free room; with ALIGN_RIGHT, at its right end.
    int32_t left = 0;
    int32_t alignment = 0;  // an Alignment. With an AUTOMATIC width, ALIGN_CENTRE means the middle of the free room

    bool operator==(const FieldTemplate&) const = default;
};

// The order in which the fields get their room. When the line is full, the fields that come later are cut or left out.
enum Placement {
    IN_ORDER = 0,
    BACKWARDS = 1,             // the last field first
    ENDS_FIRST = 2,            // the first field, the last field, then the others in order
    LAST_FIRST = 3,            // the last field, then the others in order
    LAST_AT_EDGE = 4,          // as LAST_FIRST; the last field also uses the right margin
    FIRST_THEN_BACKWARDS = 5,  // the first field with the space or divider behind it, then the others from the end
    LAST_TWO_FIRST = 6,        // the last two fields, then the others in order
    LAST_FIVE_AT_EDGE = 7,     // the last five fields, which also use the right margin, then the others in order
    ENDS_FIRST_BACKWARDS = 8,  // the last field, the first field, then the others from the end
    AROUND_CENTRE = 11,        // fields 0 to 5 from the left, the fields from 7 on from the right, then field 6 between
    COLOURED_VALUE = 12,       // in order; the second text has the colour of a selected line
    COLOURED_VALUE_FIRST = 13,  // the second field, in that colour, then the first one
    // The last two fields, then title and sub-title. If there is no room for both texts, only the sub-title shows.
    TITLE_OR_SUBTITLE = 14,
};

struct LineTemplate {
    static constexpr int FIELDS = 15;

    // For lines whose text the user edits while they are selected.
    int editField = -1;   // the number of the edited field; -1: none
    int editLength = -1;  // how many characters the text can have; -1 without editField
    int editKeys = 0;     // the soft keys meanwhile: a CSoftkeyPanel::EditSet
    int editMode = 0;     // what the dial pad types: an EditType

    int fieldCount = 0;
    Placement placement = IN_ORDER;
    std::array<FieldTemplate, FIELDS> fields;
};

constexpr int LINE_TEMPLATES = 208;  // ids run from 0 to one below

// The ids of the templates. In lineTemplates.def a comment above each says what goes into its fields.
enum LineTemplateId {
#define LINE(id, name, ...) name = id,
#define EDIT LINE
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
};

// An id without a template gets LINE_TEXT: one text.
const LineTemplate& lineTemplate(int templateId);
