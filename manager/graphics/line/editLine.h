// The line in which the user types a text. It replaces the line that is edited.
#pragma once

#include "manager/graphics/line/appLine.h"

class CEditLine : public CAppLine {
public:
    explicit CEditLine(const DisplayLayout& layout);

    // As in CLine, but the line keeps a text that is longer than the 50 characters of a record, if it begins with them.
    int setLineData(const StatusLineRecord& record, int defaultTemplate) override;

    // Shows this text in the edited field. Returns 1, or 0 if the template has no text to edit.
    int setEditText(const UNICODE_CHAR* text, bool repaint);
    const UNICODE_CHAR* getEditText() const;  // nullptr if the template has no text to edit
    int getEditFieldIndex() const;            // -1 if there is none
    int getEditMode() const;    // the EditType of the template; the user may have switched to another one since
    int getEditLength() const;  // the maximum length of the text

    // setPasswordMode and setEditLength return 1. They work only on the phone's own screens and on web pages. On other
    // lines the template decides, so they do nothing and return -1.
    int setPasswordMode(bool password);  // true masks the text with stars
    bool getPasswordMode() const;        // as set by setPasswordMode(), regardless of the template
    int setEditLength(int length);       // the maximum length of the text; 0 for that of the template

    // Shows the cursor at the character `position`: LINE_CURSOR before it, BLOCK_CURSOR on it. AUTOMATIC is the end of
    // the text. NO_CURSOR removes the cursor, and resets setPasswordMode and setEditLength. Set `keepCursorTask` for a
    // line that is not on the display, so that the cursor continues to blink where it is.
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
    bool isContactSearch() const;  // the line is used for a contact search, in place of the prompt

    bool m_bPasswordMode = false;
    int m_nEditLength = 0;  // 0 for that of the template
};
