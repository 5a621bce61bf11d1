// The row in which a text is being typed.
#pragma once

#include "manager/graphics/line/appLine.h"

class CEditLine : public CAppLine {
public:
    explicit CEditLine(const DisplayLayout& layout);

    int setLineData(const StatusLineRecord& record, int defaultMode) override;

    int setEditText(const UNICODE_CHAR* text, bool repaint);  // 1, or 0 when the line has no text to edit
    const UNICODE_CHAR* getEditText() const;                  // null likewise
    int getEditFieldIndex() const;
    int getEditMode() const;
    int getEditLength() const;

    // Only on a local panel and in the browser's page; others answer -1.
    int setPasswordMode(bool password);
    bool getPasswordMode() const;
    int setEditLength(int length);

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
    bool searches() const;  // stands in place of the prompt while the contacts are searched

    bool m_bPasswordMode = false;
    int m_nEditLength = 0;  // 0: that of the template
};
