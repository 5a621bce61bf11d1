// Shows a text of any length in place of a list, wrapped into lines and with a scroll bar.
#pragma once

#include <vector>

#include "manager/graphics/screen/scrollBar.h"
#include "manager/graphics/surface/textWrap.h"

class MessageText : public CWidget, public CInterfaceScrollBar {
public:
    explicit MessageText(const DisplayLayout& layout);

    void setText(const UNICODE_CHAR* text);
    void scroll(int lines);  // positive values scroll down

    int getFirstVisibleLine() const override { return m_firstLine; }
    int getSelectedLine() const override { return -1; }
    int getLineCount() const override { return static_cast<int>(m_lines.size()); }
    int getScreenLineCount() const override;

protected:
    void draw() override;

private:
    std::vector<WrappedLine> m_lines;
    int m_firstLine = 0;
    int m_lineHeight = 1;
    WidgetPointer<CScrollBar> m_scrollBar;
};
