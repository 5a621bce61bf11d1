// The line widgets of the large displays: a row of small cells. Each cell shows the label and the lamp of one button.
// So far no layout has any cells (DisplayLayout::lineWidgetCount).
//
// Operations with an index return 0 when there is no such cell, and otherwise 1.
#pragma once

#include <vector>

#include "manager/graphics/line/line.h"

class CAuxLine : public CLine {
public:
    CAuxLine(int index, const DisplayLayout& layout);

    int setFieldMLS(int textId, int field) override;  // does nothing, and returns -1
    int setLineMode(int templateId) override;         // does nothing, and returns -1
    void setText(const UNICODE_CHAR* text);
    void setLabel(const UNICODE_CHAR* text) { setText(text); }
    // `value` is an icon id. With side 3 it stands for a lamp: a bar at the top of the cell, or a green ground. With
    // any other side the icon itself shows. The result is 1. -1: there is no such icon, and none shows now.
    int setValue(int value, int side);

protected:
    void draw() override;
    void paintLine() override;
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override;
};

// What changes in one cell.
struct AuxLineUpdate {
    enum Kind { nothing = 0, labelAndValue = 1, valueOnly = 2, labelOnly = 3 };
    static constexpr int LABEL_LENGTH = 13;

    int kind = nothing;
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int value = 0;  // an icon id
    int side = 2;   // 3: `value` stands for a lamp, as in CAuxLine::setValue

    // applyLineUpdates sets these two whenever it sets `value`. applyLineUpdate sets only `highlight`, but always.
    bool highlight = false;
    int widgetIcon = WIDGET_ICON_PLAIN;  // the picture behind the cell
};

class CAuxWidget : public CWidget {
public:
    explicit CAuxWidget(const DisplayLayout& layout);

    void repaint() override;
    int getLineCount() const { return static_cast<int>(m_lines.size()); }
    // Several changes between these two are painted as one.
    void suspendLines();
    void resumeLines();

    int applyLineUpdate(int index, const AuxLineUpdate& update, bool repaint);
    // The first update is for cell 0. Updates for which there is no cell are ignored. The result is always 1.
    int applyLineUpdates(const AuxLineUpdate* updates, int count, bool repaint);
    int setLineValue(int index, int value, int side, bool repaint);  // also -1, as CAuxLine::setValue
    int setLineHighlight(int index, bool highlight, bool repaint);

protected:
    void draw() override {}  // the cells draw themselves

private:
    CAuxLine* lineAt(int index) const;  // null: there is no such cell

    std::vector<WidgetPointer<CAuxLine>> m_lines;
};
