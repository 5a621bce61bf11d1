// What one line of the display shows. Each screen fills such a record for each of its lines.
//
// `lineMode` names a template (lineTemplates.def), which defines the number of fields and their kinds. The kind
// (FieldKind) determines which member of the LineField is shown.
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
    int16_t markStart = 0;   // the first character with inverted colours, or the first dot of UI_FIELD_DOTS
    int16_t markLength = 0;  // the number of characters with inverted colours
    int16_t lastDot = 0;     // the last dot of UI_FIELD_DOTS
    int32_t variant = 0;     // 1 draws the label of a soft key as pressed

    void setText(const UNICODE_CHAR* newText);  // truncated to LENGTH units; nullptr clears it
    bool operator==(const LineField&) const = default;
};

struct StatusLineRecord {
    static constexpr int FIELDS = LineTemplate::FIELDS;
    static constexpr int SOFT_KEYS = 16;
    static constexpr int HIGHEST_LINE_MODE = 255;

    bool refresh = true;    // lists request this line at each repaint; if false, only after it was invalidated
    int32_t lineMode = -1;  // a template id; -1 for the default of the line or list that shows the record
    std::array<LineField, FIELDS> fields;

    // While the line is selected, these replace the prompt, the sub-title and the soft keys of the panel. The panel
    // keeps those that the record lacks. A text id (...MLS) above 0 takes precedence over a text.
    UNICODE_CHAR prompt[LineField::LENGTH + 1] = {};
    int32_t promptMLS = 0;
    UNICODE_CHAR subTitle[LineField::LENGTH + 1] = {};
    int32_t subTitleMLS = 0;
    int32_t subTitleAlign = 1;  // an Alignment
    int32_t softKeyCount = 0;   // if 0 or above 15, the panel keeps its own soft keys
    std::array<D_SOFTKEY, SOFT_KEYS> softKeys;

    // For the application's own use: a list only stores the flags of its lines (CScrollPanel::getAppFlags).
    bool hasAppFlags = false;  // if false, the line keeps its previous flags
    uint16_t appFlags = 0;

    int32_t columns = 1;    // 1: the fields use the whole line; 2: only its right half
    int32_t stateIcon = 0;  // a WidgetIcon for the background picture; 0 is treated as WIDGET_ICON_PLAIN

    // The small-office server describes the fields of its lines itself, instead of using a template.
    int32_t zpxFieldCount = 0;  // if 0, the template applies
    std::array<FieldTemplate, FIELDS> zpxFields;
    int16_t zpxOrder = 0;  // LAST_FIRST; other values are treated as IN_ORDER

    bool namesTemplate() const { return lineMode >= 0 && lineMode <= HIGHEST_LINE_MODE; }
    bool operator==(const StatusLineRecord&) const = default;
};

// Resets all members of a record to their defaults.
void InitLineTemplate(StatusLineRecord* record);
