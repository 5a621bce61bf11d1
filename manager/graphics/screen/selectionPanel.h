// A panel that follows the selected line of its list: while a line is selected its prompt, sub-title and soft keys
// stand in place of the panel's own, and a line with an editable field is edited.
#pragma once

#include <string>
#include <vector>

#include "manager/graphics/panel/panel.h"

class CSelectionPanel : public CPanel {
public:
    using CPanel::CPanel;

    // What the application gives to the panel shows at once, and again when a line without its own is selected.
    void setPrompt(const UNICODE_CHAR* text, int alignment, bool repaint) override;
    void setPromptMLS(int textId, int alignment, bool repaint) override;
    void setSubTitle(const UNICODE_CHAR* text, bool repaint) override;
    void setSubTitleMLS(int textId, bool repaint) override;
    int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint) override;
    int setSoftKey(int index, const D_SOFTKEY& record) override;
    int deleteSoftKeys(bool repaint) override;
    int clear() override;

protected:
    // The selected line, its number and the row where it stands; null when none is on the screen.
    void followLine(const StatusLineRecord* record, int line, int row);

private:
    struct Caption {
        int textId = 0;
        std::u16string text;
        int alignment = ALIGN_CENTRE;
        bool isEmpty() const { return textId <= 0 && text.empty(); }
    };
    void showPrompt(const Caption& prompt);
    void showSubTitle(const Caption& subTitle);
    void followText(const StatusLineRecord& record);
    void followSoftKeys(const StatusLineRecord& record);
    void followEditing(const StatusLineRecord& record, int line, int row);

    Caption m_ownPrompt;
    Caption m_ownSubTitle;
    std::vector<D_SOFTKEY> m_ownSoftKeys;
    bool m_linePromptShown = false;
    bool m_lineSubTitleShown = false;
    bool m_lineSoftKeysShown = false;
    int m_editedLine = -1;
};
