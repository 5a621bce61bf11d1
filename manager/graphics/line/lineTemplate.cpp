#include "manager/graphics/line/lineTemplate.h"

#include <algorithm>

#include "manager/graphics/panel/editType.h"
#include "manager/graphics/panel/softkeyPanel.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/graphics/widget/widget.h"

namespace {

using enum CSoftkeyPanel::EditSet;
using enum EditTypes::EditType;

constexpr FieldTemplate field(FieldKind kind, Alignment alignment = ALIGN_LEFT, int width = AUTOMATIC) {
    return {kind, width, AUTOMATIC, alignment};
}

constexpr FieldTemplate SPACE(int width) {
    return field(UI_FIELD_SPACE, ALIGN_LEFT, width);
}

constexpr FieldTemplate RIGHT_SPACE(int width) {
    return field(UI_FIELD_SPACE, ALIGN_RIGHT, width);
}

// Makes the field as wide as `percent` of the line.
constexpr FieldTemplate share(int percent, FieldTemplate description) {
    description.width = -percent;
    return description;
}

// Puts the left edge of the field at `percent` of the line or further right.
constexpr FieldTemplate from(int percent, FieldTemplate description) {
    description.left = -percent;
    return description;
}

constexpr FieldTemplate at(int pixel, FieldTemplate description) {
    description.left = pixel;
    return description;
}

constexpr FieldTemplate GAP = field(UI_FIELD_SPACE);
constexpr FieldTemplate TEXT = field(UI_FIELD_TEXT);
constexpr FieldTemplate CENTRED_TEXT = field(UI_FIELD_TEXT, ALIGN_CENTRE);
constexpr FieldTemplate RIGHT_TEXT = field(UI_FIELD_TEXT, ALIGN_RIGHT);
constexpr FieldTemplate CENTRED_TAIL = field(UI_FIELD_TEXT_TAIL, ALIGN_CENTRE);
constexpr FieldTemplate MARKED_TEXT = field(UI_FIELD_TEXT_MARKED);
constexpr FieldTemplate TEXT_ID = field(UI_FIELD_MLS);
constexpr FieldTemplate ICON = field(UI_FIELD_ICON);
constexpr FieldTemplate RIGHT_ICON = field(UI_FIELD_ICON, ALIGN_RIGHT);
constexpr FieldTemplate MARKER = field(UI_FIELD_MARKER, ALIGN_RIGHT);
constexpr FieldTemplate DIVIDER = field(UI_FIELD_ICON_ALT);
constexpr FieldTemplate EMPTY = field(UI_FIELD_EMPTY);
constexpr FieldTemplate OPEN_BRACKET = field(UI_FIELD_OPEN_BRACKET);
constexpr FieldTemplate CLOSE_BRACKET = field(UI_FIELD_CLOSE_BRACKET, ALIGN_RIGHT);
constexpr FieldTemplate FONT = field(UI_FIELD_FONT);
constexpr FieldTemplate CONTRAST = field(UI_FIELD_RANGE_A);
constexpr FieldTemplate BRIGHTNESS = field(UI_FIELD_RANGE_B);
constexpr FieldTemplate DOTS = field(UI_FIELD_DOTS);
constexpr FieldTemplate PROGRESS = field(UI_FIELD_PROGRESS);
constexpr FieldTemplate PASSWORD = field(UI_FIELD_PASSWORD);
constexpr FieldTemplate FORM_LABEL = at(2, share(34, RIGHT_TEXT));
constexpr FieldTemplate FORM_LABEL_MEDIUM = at(2, field(UI_FIELD_TEXT, ALIGN_RIGHT, 107));

constexpr LineTemplate lineOf(Placement placement, std::initializer_list<FieldTemplate> fields) {
    LineTemplate line;
    line.placement = placement;
    line.fieldCount = static_cast<int>(fields.size());
    std::copy(fields.begin(), fields.end(), line.fields.begin());
    return line;
}

constexpr LineTemplate editOf(int editField, int length, int keys, int type, const LineTemplate& layout) {
    LineTemplate line = layout;
    line.editField = editField;
    line.editLength = length;
    line.editKeys = keys;
    line.editMode = type;
    return line;
}

constexpr std::array<LineTemplate, LINE_TEMPLATES> TEMPLATES = [] {
    std::array<LineTemplate, LINE_TEMPLATES> lines;
#define LINE(id, name, placement, ...) lines[id] = lineOf(placement, {__VA_ARGS__});
#define EDIT(id, name, editField, length, keys, type, placement, ...) \
    lines[id] = editOf(editField, length, keys, type, lineOf(placement, {__VA_ARGS__}));
#include "manager/graphics/line/lineTemplates.def"
#undef EDIT
#undef LINE
    return lines;
}();

}  // namespace

const LineTemplate& lineTemplate(int templateId) {
    const bool known = templateId >= 0 && templateId < LINE_TEMPLATES && TEMPLATES[templateId].fieldCount > 0;
    return TEMPLATES[known ? templateId : LINE_TEXT];
}
