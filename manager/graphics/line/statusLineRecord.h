// What one line of the display shows. Each screen fills such a record for each of its lines.
//
// `lineMode` names a template (lineTemplates.def), which tells how many fields the line has, and the kind of each. The
// kind (FieldKind) decides which member of the LineField is shown.
#pragma once

#include <array>
#include <cstdint>

#include "core/text/unicodeChar.h"
#include "manager/graphics/line/lineTemplate.h"
#include "manager/graphics/line/softKeyRecord.h"

struct LineField {
    static constexpr int LENGTH = 50;

    UNICODE_CHAR text[LENGTH + 1] = {};
    int32_t value = 0;       // a text id, an icon id, a level, a colour or the length of a bar
    int16_t markStart = 0;   // the first character with exchanged colours, or the first dot of UI_FIELD_DOTS
    int16_t markLength = 0;  // how many characters have exchanged colours
    int16_t lastDot = 0;     // the last dot of UI_FIELD_DOTS
    int32_t variant = 0;     // 1: the label of a soft key is drawn as pressed

    void setText(const UNICODE_CHAR* newText);  // keeps the first LENGTH units. Null: an empty text
    bool operator==(const LineField&) const = default;
};

struct StatusLineRecord {
    static constexpr int FIELDS = LineTemplate::FIELDS;
    static constexpr int SOFT_KEYS = 16;
    static constexpr int HIGHEST_LINE_MODE = 255;

    bool refresh = true;    // a list asks for this line at each repaint; false: only once it is invalidated
    int32_t lineMode = -1;  // the id of the template; -1: the usual one of the line or list that shows the record
    std::array<LineField, FIELDS> fields;

    // While the line is selected, these replace the prompt, the sub-title and the soft keys of the panel. The panel
    // keeps those that the record lacks. A text id (...MLS) above 0 counts more than a text.
    UNICODE_CHAR prompt[LineField::LENGTH + 1] = {};
    int32_t promptMLS = 0;
    UNICODE_CHAR subTitle[LineField::LENGTH + 1] = {};
    int32_t subTitleMLS = 0;
    int32_t subTitleAlign = 1;  // an Alignment
    int32_t softKeyCount = 0;   // 0 or more than 15: the panel keeps its own soft keys
    std::array<D_SOFTKEY, SOFT_KEYS> softKeys;

    // Free for the application: a list keeps the flags of its lines (CScrollPanel::getAppFlags) but does not use them.
    bool hasAppFlags = false;  // false: the list keeps the flags that the line had before
    uint16_t appFlags = 0;

    int32_t columns = 1;    // 1: the fields have the whole line; 2: only its right half
    int32_t stateIcon = 0;  // a WidgetIcon: chooses the picture behind the line; 0: WIDGET_ICON_PLAIN

    // The small-office server describes the fields of its lines itself, in place of a template.
    int32_t zpxFieldCount = 0;  // 0: the template counts
    std::array<FieldTemplate, FIELDS> zpxFields;
    int16_t zpxOrder = 0;  // LAST_FIRST: the last field gets its room before the others; other values: IN_ORDER

    bool namesTemplate() const { return lineMode >= 0 && lineMode <= HIGHEST_LINE_MODE; }
    bool operator==(const StatusLineRecord&) const = default;
};

// Gives all members of a record their first values again.
void InitLineTemplate(StatusLineRecord* record);
