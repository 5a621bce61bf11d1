// Draws each kind of field.
#include <algorithm>

#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/line/iconContainer.h"
#include "manager/graphics/line/line.h"

namespace {

int levelsOf(int kind, const DisplayLayout& layout) {
    if (kind == UI_FIELD_RANGE_A)
        return layout.contrastLevels;
    return kind == UI_FIELD_RANGE_B ? layout.brightnessLevels : layout.volumeLevels;
}

}  // namespace

int CLine::drawField(int field, const FieldTemplate& description, const CRect& box) {
    const LineField& given = m_LineRecord.fields[field];
    const int colour = m_fieldColour != COLOUR_NONE ? m_fieldColour : getTextColor();
    const bool highlighted = m_bHighlight && !m_bSelectable;
    const auto text = [&](int alignment, bool endVisible = false, int letterSpacing = 0) {
        return drawFieldText(field, alignment, endVisible, box, colour, letterSpacing);
    };

    const auto character = [&](char16_t unit, int alignment) {
        return drawTextRun({.text = {&unit, 1}, .alignment = alignment, .box = box, .colour = colour});
    };

    switch (description.kind) {
        case UI_FIELD_SPACE: {
            constexpr int NARROW = 2;
            return NARROW;
        }
        case UI_FIELD_TEXT:
        case UI_FIELD_PASSWORD:
        case UI_FIELD_TEXT_MARKED:
        case UI_FIELD_MLS:
        case UI_FIELD_TEXT_ALT:
        case UI_FIELD_OVERLAY_TEXT:
        case UI_FIELD_OVERLAY_MLS:
            if ((field == CAPTION_FIELD && shrinksCaption()) || description.width != AUTOMATIC)
                return drawToFit(field, description.alignment, box, colour);
            return text(description.alignment);
        case UI_FIELD_TEXT_TAIL:
        case UI_FIELD_MLS_TAIL:
            return text(description.alignment, true);
        case UI_FIELD_TEXT_CONDENSED:
            return text(description.alignment, false, -2);
        case UI_FIELD_OPEN_BRACKET:
            return character(u'[', ALIGN_LEFT);
        case UI_FIELD_CLOSE_BRACKET:
            return character(u']', ALIGN_RIGHT);
        case UI_FIELD_ICON:
        case UI_FIELD_ICON_ALT:
            if (given.value == ICON_CHECK_MARK)
                return character(ICON_CHECK_MARK, description.alignment);
            if (pictureShowsCallState() && CIconContainer::isCallState(given.value))
                return 0;
            if (given.value == ICON_NONE && field == 0 && keepsRoomForIcon())
                return drawFieldIcon(ICON_BLANK, description.alignment, box, highlighted);
            return drawFieldIcon(given.value, description.alignment, box, highlighted);
        case UI_FIELD_MARKER:
            return given.value == ICON_BLANK ? 0 : drawFieldIcon(given.value, description.alignment, box, highlighted);
        case UI_FIELD_BACKGROUND_ICON:
            return drawFieldIcon(given.value, description.alignment, {0, 0, width() - 1, height() - 1}, highlighted);
        case UI_FIELD_RANGE_A:
        case UI_FIELD_RANGE_B:
        case UI_FIELD_RANGE_C:
            return drawLevelBar(description.kind, given.value, box);
        case UI_FIELD_DOTS:
            return drawDots(given, box);
        case UI_FIELD_FONT:
            m_surface->SelectLanguageFontByName(given.text);
            chooseFont();
            return 0;
        case UI_FIELD_COLOR:
            m_fieldColour = given.value;
            return 0;
        case UI_FIELD_SOFTKEY_MLS:
        case UI_FIELD_SOFTKEY_TEXT:
            return drawKeyLabel(field, box, colour);
        case UI_FIELD_PROGRESS:
            return drawProgress(given.value);
        default:
            return 0;
    }
}

int CLine::drawToFit(int field, int alignment, const CRect& box, int colour) {
    m_surface->FitFont(CRect::ofSize(0, 0, box.width(), height()), getFieldString(field));
    const int used = drawFieldText(field, alignment, false, box, colour);
    chooseFont();  // for the other fields
    return used;
}

// Draws a cell for each level, and fills the cells up to the value. On a black line the full cells are white, since
// black ones would look empty. For an unknown value (-1), the cells are empty and have grey frames.
int CLine::drawLevelBar(int kind, int value, const CRect& box) {
    constexpr int BAR_HEIGHT = 14, MIN_CELL = 4;
    if (m_layout.kind == DisplayLayout::medium && kind != UI_FIELD_RANGE_C)
        return drawLevelPictures(kind, value, box);
    const int levels = levelsOf(kind, m_layout);
    const int step = std::max(MIN_CELL, box.width() / levels);
    const bool onBlack = getFillColor() == COLOUR_BLACK;
    const int full = onBlack ? COLOUR_WHITE : COLOUR_BLACK;
    const int empty = onBlack ? COLOUR_BLACK : COLOUR_WHITE;
    const int frame = value < 0 ? COLOUR_GREY : full;
    const int top = (height() - BAR_HEIGHT) / 2;
    const int inset = step >= 2 * MIN_CELL ? 2 : 1;  // narrow cells have no gap inside their frame
    for (int i = 0; i < levels; ++i) {
        CRect cell = CRect::ofSize(box.left + i * step, top, step + 1, BAR_HEIGHT);
        m_surface->FillRect(cell.left, cell.top, cell.width(), cell.height(), frame, empty);
        cell.deflate(inset, 2);
        if (i < value)
            m_surface->FillRect(cell.left, cell.top, cell.width(), cell.height(), full, full);
    }
    return levels * step + 1;
}

int CLine::drawLevelPictures(int kind, int value, const CRect& box) {
    struct Cell {
        int width, on, off, onHighlighted, offHighlighted;
    };
    constexpr Cell BRIGHTNESS = {28, ICON_BRIGHTNESS_ON, ICON_BRIGHTNESS_OFF, ICON_BRIGHTNESS_ON_HIGHLIGHTED,
                                 ICON_BRIGHTNESS_OFF_HIGHLIGHTED};
    constexpr Cell CONTRAST = {9, ICON_CONTRAST_ON, ICON_CONTRAST_OFF, ICON_CONTRAST_ON_HIGHLIGHTED,
                               ICON_CONTRAST_OFF_HIGHLIGHTED};
    constexpr int CELL_HEIGHT = 27;
    const Cell& cell = kind == UI_FIELD_RANGE_B ? BRIGHTNESS : CONTRAST;
    const int levels = levelsOf(kind, m_layout);
    const int on = m_bHighlight ? cell.onHighlighted : cell.on;
    const int off = m_bHighlight ? cell.offHighlighted : cell.off;
    const int step = std::min(cell.width, box.width() / levels);  // the cells overlap if the label is long
    for (int i = 0; i < levels; ++i)
        m_surface->DrawIcon(i < value ? on : off, false, box.left + i * step, (height() - CELL_HEIGHT) / 2);
    return levels * step;
}

int CLine::drawDots(const LineField& range, const CRect& box) {
    constexpr int DOTS = 20;
    constexpr int MAX_STEP = 12;
    constexpr int GAP = 4;
    const int step = std::min(MAX_STEP, box.width() / DOTS);
    const int size = step - GAP;
    const int left = box.left + (box.width() - DOTS * step + GAP) / 2;
    for (int dot = std::max<int>(0, range.markStart); dot <= range.lastDot && dot < DOTS; ++dot)
        m_surface->FillRect(left + dot * step, (height() - size) / 2, size, size, COLOUR_BLACK, COLOUR_BLACK);
    return box.width();
}

int CLine::drawKeyLabel(int field, const CRect& box, int colour) {
    const int top = 2;
    const int bottom = height() - 3;
    if (!*getFieldString(field))
        return 0;
    if (m_LineRecord.fields[field].variant == 1) {
        m_surface->DrawLine(box.left, top, box.right - 1, top, COLOUR_DARKEST_GREY);
        m_surface->DrawLine(box.left, top, box.left, bottom, COLOUR_DARKEST_GREY);
        return drawFieldText(field, ALIGN_CENTRE, false, box, COLOUR_GREY);
    }
    m_surface->DrawLine(box.left, bottom, box.right - 1, bottom, COLOUR_DARK_GREY);
    m_surface->DrawLine(box.right - 1, top, box.right - 1, bottom, COLOUR_DARK_GREY);
    return drawFieldText(field, ALIGN_CENTRE, false, box, colour);
}

// Draws a bar in a frame. Only the 320 x 240 display has enough space for it.
int CLine::drawProgress(int value) {
    constexpr int LEFT = 33, MAX_LENGTH = 239, FRAME_HEIGHT = 33;
    if (m_layout.kind != DisplayLayout::medium)
        return 0;
    m_surface->FillRect(LEFT, 0, MAX_LENGTH + 2, FRAME_HEIGHT, COLOUR_BLACK, COLOUR_NONE);
    if (value > 0)
        m_surface->FillRect(LEFT + 1, 1, std::min(value, MAX_LENGTH), FRAME_HEIGHT - 2, COLOUR_SELECTED_ROW,
                            COLOUR_SELECTED_ROW);
    return 0;
}
