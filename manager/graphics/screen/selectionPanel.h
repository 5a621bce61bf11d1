// A panel that follows the selected line of its list: while a line is selected its prompt, sub-title and soft keys
// stand in place of the panel's own, and a line with an editable field is edited.
//
// The edited text begins as that of the record, and follows it until the user has changed it. A highlighted key of the
// line that confirms ("Save", "Enter", ...) says that there is something to confirm.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "manager/graphics/panel/panel.h"

class CSelectionPanel : public CPanel {
public:
    using CPanel::CPanel;

    // What the application gives to the panel shows at once, and again when a line without its own is selected.
    void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setSubTitle(const UNICODE_CHAR* text, bool repaint = false) override;
    void setSubTitleMLS(int textId, bool repaint = false) override;
    int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false) override;
    int setSoftKey(int index, const D_SOFTKEY& record) override;
    int deleteSoftKeys(bool repaint = false) override;

    // What was typed belongs to the past: editing begins anew with the next record of the selected line.
    void forgetEditedLine();

protected:
    using Record = std::shared_ptr<const StatusLineRecord>;

    // The selected line, its number and its place on the screen; null when there is none. Changes only what differs.
    void followLine(const Record& record, int line, int place);
    bool editsSelectedLine() const { return m_edited && m_nEditType > EDIT_OFF; }

private:
    struct Caption {
        int textId = 0;
        std::u16string text;
        int alignment = ALIGN_CENTRE;
        bool operator==(const Caption&) const = default;
    };
    struct EditedLine {
        int line;
        Record record;
        std::u16string givenText;  // as it last came from a record
    };

    static std::optional<Caption> captionOf(int textId, const UNICODE_CHAR* text, int alignment);
    void followPrompt(const StatusLineRecord& record);
    void followSubTitle(const StatusLineRecord& record);
    void showSubTitle();
    void followSoftKeys(const StatusLineRecord& record);
    void followEditing(const Record& record, int line, int place);
    void beginEditing(const Record& record, int line, int place);
    void updateEditing(const Record& record);

    Caption m_ownPrompt;
    Caption m_ownSubTitle;
    std::vector<D_SOFTKEY> m_ownSoftKeys;

    // Those of the selected line, while they show.
    std::optional<Caption> m_linePrompt;
    std::optional<Caption> m_lineSubTitle;
    std::vector<D_SOFTKEY> m_lineSoftKeys;
    bool m_softKeysRefused = false;  // the keys of a text entry stood there: the right ones come after it
    std::optional<EditedLine> m_edited;
};
