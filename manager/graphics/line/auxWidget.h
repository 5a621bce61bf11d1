// The line widgets of the large displays: small cells with the label and the lamp of a button each.
#pragma once

#include <vector>

#include "manager/graphics/line/line.h"

class CAuxLine : public CLine {
public:
    CAuxLine(int index, const DisplayLayout& layout);

    int setFieldMLS(int textId, int field) override;
    int setLineMode(int templateId) override;
    void setText(const UNICODE_CHAR* text);
    void setLabel(const UNICODE_CHAR* text) { setText(text); }
    int setValue(int value, int side);  // icon, or with side 3 a lamp bar; -1 for one that does not exist

protected:
    void draw() override;
    void paintLine() override;
    int getFillColor() const override { return COLOUR_NONE; }
    int getTextColor() const override;
};

struct AuxLineUpdate {
    enum Kind { nothing = 0, labelAndValue = 1, valueOnly = 2, labelOnly = 3 };
    static constexpr int LABEL_LENGTH = 13;

    int kind = nothing;
    UNICODE_CHAR label[LABEL_LENGTH + 1] = {};
    int value = 0;
    int side = 2;
    bool highlight = false;
    int widgetIcon = WIDGET_ICON_PLAIN;
};

class CAuxWidget : public CWidget {
public:
    explicit CAuxWidget(const DisplayLayout& layout);

    void repaint() override;
    int getLineCount() const { return static_cast<int>(m_lines.size()); }
    void suspendLines();
    void resumeLines();

    int applyLineUpdate(int index, const AuxLineUpdate& update, bool repaint);
    int applyLineUpdates(const AuxLineUpdate* updates, int count, bool repaint);
    int setLineValue(int index, int value, int side, bool repaint);
    int setLineHighlight(int index, bool highlight, bool repaint);

protected:
    void draw() override {}  // the cells show

private:
    CAuxLine* lineAt(int index) const;  // null for none

    std::vector<WidgetPointer<CAuxLine>> m_lines;
};
