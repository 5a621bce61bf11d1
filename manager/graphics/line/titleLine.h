// The line at the top of every panel: title, sub-title and the icon at its right end.
#pragma once

#include "manager/graphics/line/line.h"

class CTitleLine : public CLine {
public:
    enum Arrows { ARROWS_NONE = 0, ARROWS_BOTH_WAYS = 1, ARROWS_LEFT = 2, ARROWS_RIGHT = 3 };

    explicit CTitleLine(const DisplayLayout& layout);

    static int usualTemplate(const DisplayLayout& layout);

    void repaint() override;

    void setPlainStyle(bool plain);   // one text, black on white
    void setTitleIconType(int type);  // one of Arrows
    void setSubTitleAlignment(int type);
    int subTitleField() const;
    void setRightText(const UNICODE_CHAR* text);        // before the icon, where the template has room for one
    void setEditIndicator(int editType, bool repaint);  // EDIT_OFF: the title icon again

protected:
    bool showsCaption() const override { return true; }
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    int iconField() const;
    int noIcon() const;
    int viewIndex() const;
    int ordinaryTemplate(int subTitleAlignment) const;
    int mediumTemplate(int subTitleAlignment) const;
    bool isPhoneTitle() const;

    bool m_bPlain = false;
    bool m_showsTimer = false;
    int m_nTitleIconType = ARROWS_NONE;
};
