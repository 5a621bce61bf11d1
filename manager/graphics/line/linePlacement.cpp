// Where the fields of a line stand.
#include <algorithm>

#include "manager/graphics/line/line.h"

namespace {

int alignmentOf(const FieldTemplate& description) {
    if (description.kind == UI_FIELD_OPEN_BRACKET)
        return ALIGN_LEFT;
    return description.kind == UI_FIELD_CLOSE_BRACKET ? ALIGN_RIGHT : description.alignment;
}

bool isText(int kind) {
    return (kind >= UI_FIELD_TEXT && kind <= UI_FIELD_MLS_TAIL) || kind == UI_FIELD_TEXT_ALT ||
           kind == UI_FIELD_OPEN_BRACKET || kind == UI_FIELD_CLOSE_BRACKET;
}

// These lie over other fields, or change how the next ones look.
bool takesNoRoom(int kind) {
    return kind == UI_FIELD_FONT || kind == UI_FIELD_COLOR || kind == UI_FIELD_BACKGROUND_ICON ||
           kind == UI_FIELD_OVERLAY_TEXT || kind == UI_FIELD_OVERLAY_MLS;
}

}  // namespace

CRect CLine::fieldArea() const {
    const int columns = std::max(1, m_LineRecord.columns);
    const auto [left, right] = margins();
    return {left + width() - width() / columns, 0, width() - right - 1, height() - 1};
}

void CLine::layoutFields() {
    m_nTextColor = COLOUR_NONE;  // until a field chooses one
    const LineTemplate& line = lineTemplate(m_nTemplateId);
    CRect room = fieldArea();
    const auto place = [&](int field) { placeField(field, line.fields[field], room); };

    int first = 0;
    int last = line.fieldCount - 1;
    const bool backwards = line.placement == ENDS_FIRST_BACKWARDS;
    if (line.placement == ENDS_FIRST || backwards)
        place(first++);
    if (line.placement != IN_ORDER)
        place(last--);
    if (line.placement == LAST_TWO_FIRST)
        place(last--);
    while (first <= last)
        place(backwards ? last-- : first++);
}

CRect CLine::boxOf(const FieldTemplate& description, const CRect& room) const {
    const auto pixels = [&](int length) { return length < 0 ? -length * width() / 100 : length; };
    CRect box = {room.left, 0, room.right, height() - 1};
    if (description.left != AUTOMATIC)
        box.left = description.left < 0 ? std::max(room.left, pixels(description.left)) : description.left;
    if (description.width == AUTOMATIC)
        return box;
    if (description.left == AUTOMATIC && alignmentOf(description) == ALIGN_RIGHT)
        box.left = std::max(room.left, room.right - pixels(description.width) + 1);
    else
        box.right = std::min(box.left + pixels(description.width) - 1, room.right);
    return box;
}

void CLine::placeField(int field, const FieldTemplate& description, CRect& room) {
    constexpr int GAP = 4;  // behind a text or an icon; those of the small display have it in their picture
    const CRect box = boxOf(description, room);
    int drawn = box.width() > 0 || takesNoRoom(description.kind) ? drawField(field, description, box) : 0;
    const bool icon = description.kind == UI_FIELD_ICON && m_layout.colour;
    if (drawn > 0 && (isText(description.kind) || icon))
        drawn += GAP;
    m_rcFields[field] = {};
    if (takesNoRoom(description.kind))
        return;
    const int taken = description.width != AUTOMATIC ? box.width() : std::min(drawn, box.width());
    if (taken <= 0)
        return;
    m_rcFields[field] = box;
    const bool fromRight =
        alignmentOf(description) == ALIGN_RIGHT && (description.left == AUTOMATIC || description.width == AUTOMATIC);
    if (fromRight) {
        m_rcFields[field].left = box.right - taken + 1;
        room.right = box.right - taken;
    } else {
        m_rcFields[field].right = box.left + taken - 1;
        room.left = box.left + taken;
    }
}
