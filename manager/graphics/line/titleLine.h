// The title line at the top of every panel: title, sub-title, and an icon at its right end.
#pragma once

#include "manager/graphics/line/line.h"

class CTitleLine : public CLine {
public:
    // The title icon tells which arrow keys lead to another screen.
    enum Arrows { ARROWS_NONE = 0, ARROWS_BOTH_WAYS = 1, ARROWS_LEFT = 2, ARROWS_RIGHT = 3 };

    explicit CTitleLine(const DisplayLayout& layout);

    static int usualTemplate(const DisplayLayout& layout);  // the id of the template for an ordinary title

    void repaint() override;

    void setPlainStyle(bool plain);       // true: shows one text alone, black on white
    void setTitleIconType(int type);      // one of Arrows. In some screens the icon does not show
    void setSubTitleAlignment(int type);  // an Alignment; another value chooses the usual template of the screen
    int subTitleField() const;            // the field with the sub-title, for setFieldText()
    // The text left of the icon, if the template has a field for it. The call timer (titleTimer()) overwrites it.
    void setRightText(const UNICODE_CHAR* text);
    // While the user types, an icon for the EditType stands in place of the title icon. EDIT_OFF brings the title icon
    // back.
    void setEditIndicator(int editType, bool repaint);

protected:
    bool showsCaption() const override { return true; }
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    int iconField() const;
    int noIcon() const;     // the icon id that leaves the place of the icon empty
    int viewIndex() const;  // the view of the panel on which this line lies
    int ordinaryTemplate(int subTitleAlignment) const;
    int mediumTemplate(int subTitleAlignment) const;
    bool isPhoneTitle() const;  // the title is that of the phone application

    bool m_bPlain = false;
    bool m_showsTimer = false;           // the text left of the icon is the call timer
    int m_nTitleIconType = ARROWS_NONE;  // one of Arrows
};
