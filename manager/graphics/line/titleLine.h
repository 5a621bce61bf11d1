// The title line at the top of every panel: title, sub-title, and an icon at its right end.
#pragma once

#include "manager/graphics/line/line.h"

class CTitleLine : public CLine {
public:
    // The title icon shows which arrow keys lead to another screen.
    enum Arrows { ARROWS_NONE = 0, ARROWS_BOTH_WAYS = 1, ARROWS_LEFT = 2, ARROWS_RIGHT = 3 };

    explicit CTitleLine(const DisplayLayout& layout);

    static int defaultTemplate(const DisplayLayout& layout);  // the template id of a title without alignment

    void repaint() override;

    void setPlainStyle(bool plain);       // true: shows only one text, black on white
    void setTitleIconType(int type);      // one of Arrows. Some screens do not show the icon
    void setSubTitleAlignment(int type);  // an Alignment; for other values, the template depends on the screen
    int subTitleField() const;            // the field with the sub-title, for setFieldText()
    // Sets the text left of the icon, if the template has a field for it. The call timer (titleTimer()) overwrites it.
    void setRightText(const UNICODE_CHAR* text);
    // During text entry, an icon for the EditType replaces the title icon. EDIT_OFF restores the title icon.
    void setEditIndicator(int editType, bool repaint);

protected:
    bool shrinksCaption() const override { return true; }
    void layoutFields() override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    int iconField() const;
    int noIcon() const;     // the icon id that leaves the icon's field empty
    int viewIndex() const;  // the view of the line's panel
    // Return a template id, the second one for DisplayLayout::medium.
    int subTitleTemplate(int subTitleAlignment) const;
    int subTitleTemplateMedium(int subTitleAlignment) const;
    bool isPhoneTitle() const;  // the title is that of the phone application

    bool m_bPlain = false;
    bool m_showsTimer = false;           // the text left of the icon is the call timer
    int m_nTitleIconType = ARROWS_NONE;  // one of Arrows
};
