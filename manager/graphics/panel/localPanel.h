// The panel of the phone's own screens, such as start-up: the logo and a few lines under it.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/line/localLine.h"
#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/panel/panel.h"

class CLocalPanel : public CPanel {
public:
    CLocalPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CLocalPanel() override;

    void build() override;
    void repaint() override;
    int clear() override;
    int getBackgroundImage(std::string& name, CRect& crop) override;

    // A local panel has no title, sub-title or prompt.
    void setTitle(const UNICODE_CHAR*, bool = false) override {}
    void setTitleMLS(int, bool = false) override {}
    void setSubTitle(const UNICODE_CHAR*, bool = false) override {}
    void setSubTitleMLS(int, bool = false) override {}
    void setPrompt(const UNICODE_CHAR*, int = ALIGN_LEFT, bool = false) override {}
    void setPromptMLS(int, int = ALIGN_LEFT, bool = false) override {}

    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    int setEditLineText(const UNICODE_CHAR* text, bool repaint);
    int setEditLabel(int textId, bool repaint);

    // 1; 0 for a line without label, -1 while the blocks are shown.
    int setLineLabel(int index, const UNICODE_CHAR* text, bool repaint);
    int setLineLabelIndexed(int index, int textId, bool repaint);
    int setLineLabelField(int index, int field, const UNICODE_CHAR* text, bool repaint);

    // A row of blocks that grows and shrinks while the user waits.
    int setProgressMode(bool on);

protected:
    void draw() override;

private:
    CLocalLine* line(int index) const;  // null when there is none
    int changeLine(CLocalLine* changed, int lineMode, bool repaint, const std::function<void()>& change);
    void startBlocks();

    std::vector<WidgetPointer<CLocalLine>> m_localLines;
    int m_nEditLine = -1;  // the line that the edit line covers
    AnimationTask m_progress;
};
