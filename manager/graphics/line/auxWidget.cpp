/*
 * Shows a row of cells, each with a label and either an icon or a lamp. CAuxWidget creates one
 * CAuxLine for each cell of the layout, and passes updates on to it by index. A cell stores its
 * state in the fields of a fixed template, and draw() reads the lamp back from there. The update
 * functions hold the display lock while they call others that take it again, so the lock must
 * allow nesting. They change the state first and repaint last, if asked to.
 */
#include "manager/graphics/line/auxWidget.h"

#include <algorithm>
#include <string>

#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/line/iconContainer.h"

namespace {

constexpr int ICON_FIELD = 0, TEXT_FIELD = 1, BAR_FIELD = 2;
constexpr int BAR_SIDE = 3;

// `left` and `right` are both part of the bar: from 5 to 29 is 25 pixels.
struct LampBar {
    int value;
    int left;
    int right;
    bool lit = true;
    bool dashed = false;
};

// `value` is an icon id. It may occur more than once, as 171 does for a bar at each end of the
// cell, so draw() goes through the whole table.
constexpr LampBar BARS[] = {
    {.value = 166, .left = 59, .right = 110}, {.value = 167, .left = 5, .right = 110, .dashed = true},
    {.value = 168, .left = 32, .right = 83},  {.value = 169, .left = 5, .right = 110, .lit = false},
    {.value = 171, .left = 5, .right = 29},   {.value = 171, .left = 86, .right = 110},
};
constexpr int GREEN_BACKGROUND = 170;

CRect cellOf(int index, const DisplayLayout& layout) {
    return layout.lineWidget[index >= 0 && index < layout.lineWidgetCount ? index : 0];
}

}  // namespace

CAuxLine::CAuxLine(int index, const DisplayLayout& layout) : CLine(cellOf(index, layout), {5, 5}, layout) {
    m_name = "CAuxLine #" + std::to_string(index);
    // Set directly, because setLineMode() refuses every template in this class.
    m_nTemplateId = LINE_ICON_RIGHT_TEXT;
    start();
    setValue(ICON_NONE, 0);
}

int CAuxLine::setFieldMLS(int, int) {
    return -1;
}

// Refusing keeps the template from the constructor, on which the numbers ICON_FIELD, TEXT_FIELD
// and BAR_FIELD depend.
int CAuxLine::setLineMode(int) {
    return -1;
}

void CAuxLine::setText(const UNICODE_CHAR* text) {
    setFieldText(text, TEXT_FIELD);
}

// Both fields are written each time, so that a new icon removes the old lamp and the other way
// round. Value 171 with side 3 sets the bar field to 171 and clears the icon; with side 2 it does
// the opposite. An id of 290 or more clears both and returns -1.
int CAuxLine::setValue(int value, int side) {
    DisplayLock lock;
    const bool known = value >= ICON_NONE && value < CIconContainer::ICONS;
    setFieldValue(ICON_FIELD, side == BAR_SIDE || !known ? ICON_NONE : value);
    setFieldValue(BAR_FIELD, side == BAR_SIDE && known ? value : ICON_NONE);
    return known ? 1 : -1;
}

// The lamp is painted before CLine::draw(), so whatever that draws lies on top of it.
void CAuxLine::draw() {
    constexpr int TOP = 2, THICK = 3, DASH = 9, GAP = 6;
    const int value = fieldValue(BAR_FIELD);
    const bool pressed = m_visualState == 1;
    if (value == GREEN_BACKGROUND)
        m_surface->FillRect(0, 0, width(), height(), COLOUR_GREEN, COLOUR_GREEN);
    for (const LampBar& bar : BARS) {
        if (bar.value != value)
            continue;
        const int colour =
            bar.lit ? (pressed ? COLOUR_DARK_RED : COLOUR_RED) : (pressed ? COLOUR_GREY : COLOUR_LIGHT_GREY);
        const int length = bar.dashed ? DASH : bar.right - bar.left + 1;
        // A solid bar is as long as its range, so the loop runs once. A dashed bar from 5 to 110
        // advances by 9 + 6 = 15, and std::min cuts the last dash, at 110, to one pixel.
        for (int x = bar.left; x <= bar.right; x += length + GAP)
            m_surface->FillRect(x, TOP, std::min(length, bar.right - x + 1), THICK, colour, colour);
    }
    CLine::draw();
}

void CAuxLine::paintLine() {
    // The side borders leave out the top and bottom pixel rows.
    m_surface->DrawLine(0, 1, 0, height() - 2, COLOUR_BLACK);
    m_surface->DrawLine(width() - 1, 1, width() - 1, height() - 2, COLOUR_BLACK);
}

int CAuxLine::getTextColor() const {
    return m_visualState == 1 ? COLOUR_WHITE : COLOUR_BLACK;
}

CAuxWidget::CAuxWidget(const DisplayLayout& layout) : CWidget(layout.lineWidgetArea, true, layout) {
    m_name = "CAuxWidget";
    for (int i = 0; i < layout.lineWidgetCount; ++i) {
        // The position in m_lines must equal the index in the layout, because lineAt() finds cells
        // by it.
        m_lines.push_back(makeWidget<CAuxLine>(i, layout));
        m_lines.back()->setParentItem(this);
    }
}

void CAuxWidget::repaint() {
    DisplayLock lock;
    for (const auto& line : m_lines)
        line->repaint();
}

void CAuxWidget::suspendLines() {
    DisplayLock lock;
    for (const auto& line : m_lines)
        line->suspendPaint();
}

void CAuxWidget::resumeLines() {
    DisplayLock lock;
    for (const auto& line : m_lines)
        line->resumePaint(true);
}

CAuxLine* CAuxWidget::lineAt(int index) const {
    return index >= 0 && index < getLineCount() ? m_lines[index].get() : nullptr;
}

int CAuxWidget::applyLineUpdate(int index, const AuxLineUpdate& update, bool repaintNow) {
    DisplayLock lock;
    CAuxLine* line = lineAt(index);
    if (!line)
        return 0;
    if (update.kind == AuxLineUpdate::labelAndValue || update.kind == AuxLineUpdate::labelOnly)
        line->setLabel(update.label);
    if (update.kind == AuxLineUpdate::labelAndValue || update.kind == AuxLineUpdate::valueOnly)
        line->setValue(update.value, update.side);
    line->setHighlight(update.highlight);
    if (repaintNow)
        line->repaint();
    return 1;
}

int CAuxWidget::applyLineUpdates(const AuxLineUpdate* updates, int count, bool repaintNow) {
    DisplayLock lock;
    // The smaller of the two counts keeps the loop inside both the updates and the cells.
    for (int i = 0; i < std::min(count, getLineCount()); ++i) {
        // Read before the update, because applyLineUpdate() overwrites the highlight. An update of
        // the label alone puts it back below.
        const bool highlighted = m_lines[i]->isHighlighted();
        if (updates[i].kind == AuxLineUpdate::nothing)
            continue;
        // Passing false leaves the painting to the single repaint() after the loop.
        applyLineUpdate(i, updates[i], false);
        if (updates[i].kind == AuxLineUpdate::labelOnly)
            m_lines[i]->setHighlight(highlighted);
        else
            m_lines[i]->setIcon(updates[i].widgetIcon);
    }
    if (repaintNow)
        repaint();
    return 1;
}

int CAuxWidget::setLineValue(int index, int value, int side, bool repaintNow) {
    DisplayLock lock;
    CAuxLine* line = lineAt(index);
    if (!line)
        return 0;
    const int result = line->setValue(value, side);
    // Repaints even if the result is -1, since setValue() has then cleared the icon and the lamp.
    if (repaintNow)
        line->repaint();
    return result;
}

int CAuxWidget::setLineHighlight(int index, bool highlight, bool repaintNow) {
    DisplayLock lock;
    CAuxLine* line = lineAt(index);
    if (!line)
        return 0;
    line->setHighlight(highlight);
    if (repaintNow)
        line->repaint();
    return 1;
}
