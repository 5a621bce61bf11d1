// The panel of the phone's own screens, for example during startup: the logo with a few lines below it.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/line/localLine.h"
#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/panel/panel.h"

class CLocalPanel : public CPanel {
public:
    // `viewIndex` and `panelId` identify the panel in the view manager (viewManager.h).
    CLocalPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CLocalPanel() override;

    void build() override;
    void repaint() override;
    int clear() override;  // removes the labels and the soft keys, and ends text entry. Returns 1
    // Returns 1; the name is that of the white picture on the 320 x 240 display, and empty on others.
    int getBackgroundImage(std::string& name, CRect& crop) override;

    // This panel has no title, sub-title or prompt, so these do nothing.
    void setTitle(const UNICODE_CHAR*, bool = false) override {}
    void setTitleMLS(int, bool = false) override {}
    void setSubTitle(const UNICODE_CHAR*, bool = false) override {}
    void setSubTitleMLS(int, bool = false) override {}
    void setPrompt(const UNICODE_CHAR*, int = ALIGN_LEFT, bool = false) override {}
    void setPromptMLS(int, int = ALIGN_LEFT, bool = false) override {}

    // An EditType above 0 starts text entry in place of that line; 0 or less ends it. `option` is ignored. `softKeySet`
    // is a CSoftkeyPanel::EditSet. Returns 1.
    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    // These set the label before the typed text. They return 1, or -1 before the first text entry.
    int setEditLineText(const UNICODE_CHAR* text, bool repaint);
    int setEditLabel(int textId, bool repaint);

    // These change a line, by its index from 0; the first two support only lines 0 and 1. They return 1, 0 if there is
    // no such line or the text is nullptr, or -1 without any effect if the progress blocks are moving.
    int setLineLabel(int index, const UNICODE_CHAR* text, bool repaint);
    int setLineLabelIndexed(int index, int textId, bool repaint);
    int setLineLabelField(int index, int field, const UNICODE_CHAR* text, bool repaint);  // one of two texts, 0 or 1

    // true: line 0 shows a row of blocks that grows and shrinks while the user waits. false: the blocks stop, and
    // remain until the line gets a label. Returns 1, or 0 if the panel has no lines.
    int setProgressMode(bool on);

protected:
    void draw() override;

private:
    CLocalLine* line(int index) const;  // nullptr if there is no such line
    int changeLine(CLocalLine* changed, int lineMode, bool repaint, const std::function<void()>& change);
    void startBlocks();

    std::vector<WidgetPointer<CLocalLine>> m_localLines;
    int m_nEditLine = -1;  // the line that text entry replaces; -1 if there is none
    AnimationTask m_progress;
};
