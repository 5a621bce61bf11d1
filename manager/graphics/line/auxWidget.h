// The line widgets of the large displays: a row of small cells, each with the label and the lamp of one button.
// Currently no layout has any cells (DisplayLayout::lineWidgetCount).
//
// Functions with an index return 1, or 0 if there is no such cell.
#pragma once

#include <vector>

#include "manager/graphics/line/line.h"

class CAuxLine : public CLine {
public:
    CAuxLine(int index, const DisplayLayout& layout);

    int setFieldMLS(int textId, int field) override;  // not supported: returns -1
    int setLineMode(int templateId) override;         // not supported: returns -1
    void setText(const UNICODE_CHAR* text);
    void setLabel(const UNICODE_CHAR* text) { setText(text); }
    // `value` is an icon id. If `side` is 3, it selects a lamp: a bar at the top of the cell, or a green background.
    // Otherwise the icon itself is shown. Returns 1, or -1 if there is no such icon: the cell then shows none.
    int setValue(int value, int side);

protected:
    void draw() override;
    void paintLine() override;
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override;
};

// A change of one cell.
struct AuxLineUpdate {
    enum Kind { nothing = 0, labelAndValue = 1, valueOnly = 2, labelOnly = 3 };
    static constexpr int LABEL_LENGTH = 13;

    int kind = nothing;
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int value = 0;  // an icon id
    int side = 2;   // if 3, `value` selects a lamp, as in CAuxLine::setValue

    // applyLineUpdates() applies these two only together with `value`. applyLineUpdate() always applies `highlight`,
    // and never `widgetIcon`.
    bool highlight = false;
    int widgetIcon = WIDGET_ICON_PLAIN;  // for the background picture of the cell
};

class CAuxWidget : public CWidget {
public:
    explicit CAuxWidget(const DisplayLayout& layout);

    void repaint() override;
    int getLineCount() const { return static_cast<int>(m_lines.size()); }
    // Changes between these two are painted together.
    void suspendLines();
    void resumeLines();

    int applyLineUpdate(int index, const AuxLineUpdate& update, bool repaint);
    // The first update is for cell 0. Updates without a cell are ignored. Always returns 1.
    int applyLineUpdates(const AuxLineUpdate* updates, int count, bool repaint);
    int setLineValue(int index, int value, int side, bool repaint);  // may also return -1, like CAuxLine::setValue
    int setLineHighlight(int index, bool highlight, bool repaint);

protected:
    void draw() override {}  // the cells draw themselves

private:
    CAuxLine* lineAt(int index) const;  // nullptr if there is no such cell

    std::vector<WidgetPointer<CAuxLine>> m_lines;
};
