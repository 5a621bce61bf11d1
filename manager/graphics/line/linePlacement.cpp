// Places the fields of a line.
#include <algorithm>
#include <utility>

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

// Returns whether a field of this kind uses no space: it overlaps other fields, or changes how the next ones look.
bool usesNoSpace(int kind) {
    return kind == UI_FIELD_FONT || kind == UI_FIELD_COLOR || kind == UI_FIELD_BACKGROUND_ICON ||
           kind == UI_FIELD_OVERLAY_TEXT || kind == UI_FIELD_OVERLAY_MLS;
}

}  // namespace

// Allocates the width of a line to its fields, and draws them, in the order that the template defines.
class CLine::Placer {
public:
    Placer(CLine& line, const LineTemplate& description)
        : m_line(line), m_template(description), m_last(description.fieldCount - 1), m_room(line.fieldArea()) {}

    void placeAll() {
        constexpr int GAP_BEFORE_LAST = 10, GAP_BEFORE_FIVE = 5;
        switch (m_template.placement) {
            case IN_ORDER:
                return forwards(0, m_last);
            case BACKWARDS:
                return backwards(m_last, 0);
            case ENDS_FIRST:
                placeLabel();
                return lastOnesFirst(1, 1);
            case LAST_FIRST:
                return lastOnesFirst(1, 0);
            case LAST_AT_EDGE:
                return lastOnesAtEdge(1, GAP_BEFORE_LAST);
            case FIRST_THEN_BACKWARDS:
                return firstThenBackwards();
            case LAST_TWO_FIRST:
                return lastOnesFirst(2, 0);
            case LAST_FIVE_AT_EDGE:
                return lastOnesAtEdge(5, GAP_BEFORE_FIVE);
            case ENDS_FIRST_BACKWARDS:
                place(m_last);
                placeLabel();
                return backwards(m_last - 1, 1);
            case AROUND_CENTRE:
                return aroundCentre();
            case COLOURED_VALUE:
                return colouredValue();
            case COLOURED_VALUE_FIRST:
                placeColoured(1);
                return place(0);
            case TITLE_OR_SUBTITLE:
                return titleOrSubTitle();
        }
    }

private:
    void place(int field) {
        if (field >= 0 && field <= m_last)
            m_line.placeField(field, m_template.fields[field], m_room);
    }

    // The label gets at most three fifths of the line, so that the typed text after it stays visible.
    void placeLabel() {
        const int end = std::exchange(m_room.right, std::min(m_room.right, m_line.width() * 3 / 5));
        place(0);
        m_room.right = end;
    }

    void forwards(int from, int to) {
        for (int field = from; field <= to; ++field)
            place(field);
    }

    void backwards(int from, int to) {
        for (int field = from; field >= to; --field)
            place(field);
    }

    void lastOnesFirst(int count, int firstOfRest) {
        backwards(m_last, m_last - count + 1);
        forwards(firstOfRest, m_last - count);
    }

    void lastOnesAtEdge(int count, int gap) {
        m_room.right = m_line.width() - 1;
        backwards(m_last, m_last - count + 1);
        m_room.right -= gap;
        forwards(0, m_last - count);
    }

    void titleOrSubTitle() {
        const int subTitle = m_last - 2, gap = m_line.width() / 15;
        const int width = m_line.getFieldTextWidth(subTitle);
        backwards(m_last, subTitle + 1);
        const bool both = width == 0 || m_line.getFieldTextWidth(0) + gap + width <= m_room.width();
        forwards(both ? 0 : subTitle, subTitle);
    }

    void firstThenBackwards() {
        const auto is = [&](int field, int kind) { return m_template.fields[field].kind == kind; };
        int lastOfFirst = 0;
        if (m_line.m_layout.kind != DisplayLayout::medium)
            lastOfFirst = is(1, UI_FIELD_SPACE) || is(1, UI_FIELD_ICON_ALT) ? 1 : 0;
        else if (is(1, UI_FIELD_SPACE))
            lastOfFirst = is(2, UI_FIELD_ICON_ALT) ? 2 : 1;
        forwards(0, lastOfFirst);
        backwards(m_last, lastOfFirst + 1);
    }

    // Centres the text on the line if it fits there. Otherwise it is right-aligned in the free space.
    void aroundCentre() {
        constexpr int CENTRED = 6, GAP = 4;
        forwards(0, CENTRED - 1);
        backwards(m_last, CENTRED + 1);
        m_room.left += GAP;
        const int centre = m_line.width() / 2;
        const int reach = std::min(centre - m_room.left, m_room.right - GAP - centre);
        FieldTemplate description = m_template.fields[CENTRED];
        description.alignment = ALIGN_RIGHT;
        if (m_line.getFieldTextWidth(CENTRED) < 2 * reach) {
            description.alignment = ALIGN_CENTRE;
            m_room.left = centre - reach;
            m_room.right = centre + reach;
        }
        m_line.placeField(CENTRED, description, m_room);
    }

    // The coloured value is the second field, or the third if the second one selects its font.
    void colouredValue() {
        const int value = m_template.fields[1].kind == UI_FIELD_FONT ? 2 : 1;
        forwards(0, value - 1);
        placeColoured(value);
        forwards(value + 1, m_last);
    }

    void placeColoured(int field) {
        m_line.m_fieldColour = COLOUR_SELECTED_ROW;
        place(field);
        m_line.m_fieldColour = m_line.m_nTextColor;
    }

    CLine& m_line;
    const LineTemplate& m_template;
    const int m_last;
    CRect m_room;
};

CRect CLine::fieldArea() const {
    const int columns = std::max(1, m_LineRecord.columns);
    const auto [left, right] = margins();
    return {left + width() - width() / columns, 0, width() - right - 1, height() - 1};
}

void CLine::layoutFields() {
    m_fieldColour = m_nTextColor;
    m_rcFields.fill({});
    const LineTemplate description = shownTemplate();
    Placer(*this, description).placeAll();
}

CRect CLine::boxOf(const FieldTemplate& description, const CRect& room) const {
    const auto pixels = [&](int length) { return length < 0 ? -length * width() / 100 : length; };
    CRect box = {room.left, 0, room.right, textBottom()};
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
    constexpr int GAP = 4;  // after a text or an icon. The icons of the small display include their gap
    const CRect box = boxOf(description, room);
    int drawn = box.width() > 0 || usesNoSpace(description.kind) ? drawField(field, description, box) : 0;
    const bool icon = description.kind == UI_FIELD_ICON && m_layout.colour;
    if (drawn > 0 && (isText(description.kind) || icon))
        drawn += GAP;
    if (usesNoSpace(description.kind))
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
