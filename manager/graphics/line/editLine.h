// The line in which the user types a text. It stands in the place of the line that is edited.
#pragma once

#include "manager/graphics/line/appLine.h"

class CEditLine : public CAppLine {
public:
    explicit CEditLine(const DisplayLayout& layout);

    // As in CLine. But a record has room for only 50 characters: if they are all taken, and the line has a longer text
    // that begins with them, that text stays.
    int setLineData(const StatusLineRecord& record, int defaultTemplate) override;

    // Shows this text in the edited field, and returns 1. 0: the template of the line has no field to edit.
    int setEditText(const UNICODE_CHAR* text, bool repaint);
    const UNICODE_CHAR* getEditText() const;  // null: the template of the line has no field to edit
    int getEditFieldIndex() const;            // the number of the edited field; -1: there is none
    int getEditMode() const;    // the EditType in the template; the user may have changed to another one since
    int getEditLength() const;  // the longest text that may be typed

    // setPasswordMode and setEditLength return 1. They work only on the phone's own screens and on web pages. On other
    // lines the template decides, so they do nothing and return -1.
    int setPasswordMode(bool password);  // true: only stars show
    bool getPasswordMode() const;        // what setPasswordMode() has set. False also when the template has a password
    int setEditLength(int length);       // the longest text that may be typed. 0: the template decides

    // Shows the cursor at the character `position`: LINE_CURSOR before it, BLOCK_CURSOR on it. AUTOMATIC: at the end of
    // the text. NO_CURSOR removes the cursor, and undoes setPasswordMode and setEditLength. keepCursorTask: for a line
    // that is not on the display, so that the cursor goes on blinking where it is.
    void setCursor(CursorMode mode, int position, bool keepCursorTask);
    void moveCursorToEnd() { setCursor(LINE_CURSOR, AUTOMATIC, false); }
    void moveCursorToStart() { setCursor(LINE_CURSOR, 0, false); }

protected:
    void paintLine() override;
    DisplayLayout::Margins margins() const override;
    int getFillColor() const override;

private:
    bool hasOwnSettings() const { return m_nStyle == LOCAL_ROW || m_nStyle == PAGE_ROW; }
    bool hasEditableText() const;
    bool searches() const;  // the contacts are searched in this line, which then stands in place of the prompt

    bool m_bPasswordMode = false;
    int m_nEditLength = 0;  // 0: the template decides
};
