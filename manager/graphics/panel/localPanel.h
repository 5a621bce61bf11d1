// The panel of the phone's own screens, for example while it starts: the logo with a few lines below it.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/line/localLine.h"
#include "manager/graphics/panel/animationTask.h"
#include "manager/graphics/panel/panel.h"

class CLocalPanel : public CPanel {
public:
    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h).
    CLocalPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CLocalPanel() override;

    void build() override;
    void repaint() override;  // paints the panel again, with its lines
    int clear() override;     // removes the labels and the soft keys, and ends the text entry. Returns 1
    // Names the white picture on the 320 x 240 display, and none on others. Returns 1 in both cases.
    int getBackgroundImage(std::string& name, CRect& crop) override;

    // This panel has no title, sub-title or prompt, so these do nothing.
    void setTitle(const UNICODE_CHAR*, bool = false) override {}
    void setTitleMLS(int, bool = false) override {}
    void setSubTitle(const UNICODE_CHAR*, bool = false) override {}
    void setSubTitleMLS(int, bool = false) override {}
    void setPrompt(const UNICODE_CHAR*, int = ALIGN_LEFT, bool = false) override {}
    void setPromptMLS(int, int = ALIGN_LEFT, bool = false) override {}

    // An EditType above 0 begins text entry in place of that line; 0 or less ends it. `option` is ignored. `softKeySet`
    // is a CSoftkeyPanel::EditSet. Returns 1.
    int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0) override;
    // Both set the label before the text that the user types. The result is 1; before the first text entry it is -1.
    int setEditLineText(const UNICODE_CHAR* text, bool repaint);
    int setEditLabel(int textId, bool repaint);

    // These change a line, by its index from 0; the first two know only lines 0 and 1. The result is 1. 0: there is no
    // such line, or the text is null. -1: the progress blocks move, and no line changes.
    int setLineLabel(int index, const UNICODE_CHAR* text, bool repaint);
    int setLineLabelIndexed(int index, int textId, bool repaint);
    int setLineLabelField(int index, int field, const UNICODE_CHAR* text, bool repaint);  // one of two texts, 0 or 1

    // True: line 0 shows a row of blocks that grows and shrinks while the user waits. False: the blocks stand still
    // until the line gets a label. The result is 1. 0: the panel has no lines.
    int setProgressMode(bool on);

protected:
    void draw() override;

private:
    CLocalLine* line(int index) const;  // null: there is no such line
    int changeLine(CLocalLine* changed, int lineMode, bool repaint, const std::function<void()>& change);
    void startBlocks();

    std::vector<WidgetPointer<CLocalLine>> m_localLines;
    int m_nEditLine = -1;  // the line in whose place the user types; -1: none
    AnimationTask m_progress;
};
