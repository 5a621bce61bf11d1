/*
 * Places a line of a list and derives its look from style, icon and highlight. setLineType()
 * chooses the rectangle and the template, and stores the style that the painting methods read
 * later. On the medium layout, a list row is painted with a background picture; if there is none,
 * or it cannot be drawn, the line is filled with a colour. The picture, the text colour and the
 * left margin all depend on shownCallState(), so a new call state must suit all three.
 */
#include "manager/graphics/line/appLine.h"

#include <algorithm>

#include "core/messages/applicationIds.h"
#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/line/searchTemplate.h"
#include "manager/resources/texts/textIds.h"

namespace {

// A slot outside the layout, such as -1, falls back to the first rectangle.
const CRect& rectOf(int slot, int count, const std::array<CRect, DisplayLayout::MAX_LINES>& rects) {
    return rects[slot >= 0 && slot < count ? slot : 0];
}

}  // namespace

CAppLine::CAppLine(int slot, const DisplayLayout& layout)
    : CLine(rectOf(slot, layout.listLineCount, layout.listLine), layout.rowMargins, layout) {
    m_name = "CAppLine";
    m_running = true;
}

int CAppLine::setLineType(int slot, int type) {
    const bool isListRow = type == LIST_ROW || type == 8 || type == 17;
    DisplayLock lock;
    m_nStyle = isListRow ? LIST_ROW : type;
    // The slot decides first, so a normal row keeps its place even during a contact search. With
    // slot -1 and no search, no branch applies: the line stays where it is, and the result is
    // still 1.
    if (isListRow && slot >= 0) {
        setGeometryRect(rectOf(slot, m_layout.listLineCount, m_layout.listLine));
        setLineMode(LINE_ENTRY);
    } else if (isListRow && contactSearchMode.isOn) {
        setGeometryRect(m_layout.promptLine);
        setLineMode(searchTemplate(m_layout));
        // The label is set after the template, because SEARCH_LABEL_FIELD counts the fields of the
        // search template.
        setFieldMLS(TEXT_SEARCH_FOR, SEARCH_LABEL_FIELD);
    } else if (type == LOCAL_ROW) {
        setGeometryRect(rectOf(slot, m_layout.localLineCount, m_layout.localLine));
        setLineMode(LINE_LOCAL_ENTRY);
    } else if (type == PAGE_ROW) {
        setGeometryRect(rectOf(slot, m_layout.listLineCount, m_layout.listBox));
        setLineMode(LINE_ENTRY);
    }
    return isListRow || type == LOCAL_ROW || type == PAGE_ROW ? 1 : -1;
}

// On a display 320 pixels wide, a line of up to 160 pixels counts as half width.
bool CAppLine::isHalfWidth() const {
    return width() <= m_layout.width / 2;
}

const char* CAppLine::shownCallState() const {
    if (m_layout.kind != DisplayLayout::medium || m_nStyle != LIST_ROW)
        return nullptr;
    switch (m_icon) {
        case WIDGET_ICON_ROW_IDLE:
            return "idle";
        case WIDGET_ICON_ROW_ACTIVE:
            return "active";
        case WIDGET_ICON_ROW_ALERTING:
            return "incoming";
        case WIDGET_ICON_ROW_HELD:
            return "hold";
        case WIDGET_ICON_ROW_CONFERENCE:
            return "conf";
        case WIDGET_ICON_ROW_CONFERENCE_HELD:
            return "holdconf";
        default:
            return nullptr;
    }
}

// A full-width, highlighted line with the state "hold" and no folder gives
// "phone/line_hold_selected.jpg" below the root, or "phone/GS/line_hold_selected.jpg" in grey
// scale. A half-width line without a call gives "common/line/line_basic_half_normal.jpg".
std::string CAppLine::rowPictureOf(const std::string& folder, const std::string& state) const {
    const bool common = isHalfWidth() || state == "basic";
    return std::string("res://5311/") + (common ? "common/line/" : "phone/") + folder +
           (displayState.greyScale ? "GS/" : "") + "line_" + state + (isHalfWidth() ? "_half" : "") +
           (m_bHighlight ? "_selected" : "_normal") + ".jpg";
}

std::string CAppLine::rowPicture() const {
    if (const char* state = shownCallState())
        return rowPictureOf("", state);
    // A plain line has no picture, which makes paintLine() fill it instead. At full width that
    // depends on m_bSelectable, at half width on the icon and the number of columns.
    const bool plain =
        isHalfWidth() ? m_icon == WIDGET_ICON_WHITE_HALF_ROW || !displayState.phoneHasTwoColumns : m_bSelectable;
    return plain ? std::string() : rowPictureOf("", "basic");
}

void CAppLine::paintLine() {
    if (m_layout.kind == DisplayLayout::medium && m_nStyle == LIST_ROW) {
        // Painting nothing leaves visible what lies behind the line.
        if (m_icon == WIDGET_ICON_CLEAR_ROW)
            return;
        // Only a result of 0 counts as drawn; otherwise the fill below replaces the picture.
        if (const std::string picture = rowPicture(); !picture.empty() && m_surface->DrawImage(picture, 0, 0) == 0)
            return;
    }
    if (m_nStyle == PAGE_ROW) {
        m_surface->FillRect(0, 0, width(), height(), m_textColour, m_textBackgroundColour);
        return;
    }
    const int colour = getFillColor();
    const int columns = std::max(1, m_LineRecord.columns);
    // Only the last column is filled: with a width of 320 and 2 columns, `left` is 160. The
    // minimum of 1 above prevents a division by zero, and a single column gives `left` 0, the
    // whole line.
    const int left = width() - width() / columns;
    m_surface->FillRect(left, 0, width() - left, height(), colour, colour);
    if (displayState.focusApplication == UIAPP_REMOTEAPP && !isHalfWidth())
        m_surface->DrawLine(left, height() - 1, width() - 1, height() - 1, COLOUR_BLACK);
}

int CAppLine::getFillColor() const {
    if (m_nStyle == LOCAL_ROW)
        return COLOUR_NONE;
    // A selectable line stays white even when highlighted.
    if (!m_bHighlight || m_bSelectable)
        return COLOUR_WHITE;
    return m_layout.colour ? COLOUR_SELECTED_ROW : COLOUR_BLACK;
}

int CAppLine::getTextColor() const {
    const char* state = shownCallState();
    // The string_view makes this compare characters; two plain pointers would be compared by
    // address.
    if (state && state != std::string_view("idle"))
        return COLOUR_WHITE;
    return getFillColor() == COLOUR_BLACK ? COLOUR_WHITE : COLOUR_BLACK;
}

DisplayLayout::Margins CAppLine::margins() const {
    constexpr int CALL_SYMBOL = 30;  // the width of the symbol in the background picture
    if (m_nStyle == LOCAL_ROW)
        return m_layout.localMargins;
    // The symbol's width replaces the left margin and is not added to it, so the text starts at
    // 30.
    return {shownCallState() ? CALL_SYMBOL : m_margins.left, m_margins.right};
}
