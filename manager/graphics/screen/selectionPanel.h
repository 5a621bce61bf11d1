// A panel whose prompt, sub-title and soft keys depend on the selected line of its list. The record of a line
// (statusLineRecord.h) may have its own; while the line is selected, they replace those of the panel. If the line has
// an editable field, the user can type there at once.
//
// Initially, the field has the text of the record. A new record for the line replaces the text unless the user has
// changed it. A soft key that confirms ("Save", "Enter", ...) appears when a record sets its `bHighlighted`, and then
// stays visible until setSoftKeyState() hides it or text entry ends.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "manager/graphics/panel/panel.h"

class CSelectionPanel : public CPanel {
public:
    using CPanel::CPanel;

    // Set the prompt, sub-title and soft keys of the panel itself. Those of the selected line replace them again when
    // the list is next painted. The return values are those of CPanel.
    void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setSubTitle(const UNICODE_CHAR* text, bool repaint = false) override;
    void setSubTitleMLS(int textId, bool repaint = false) override;
    int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false) override;
    int setSoftKey(int index, const D_SOFTKEY& record) override;
    int deleteSoftKeys(bool repaint = false) override;

    // Discards what the user has typed: at the next update of the list, the field has the text of the record again.
    void discardEditedLine();

protected:
    using Record = std::shared_ptr<const StatusLineRecord>;

    // Shows the prompt, sub-title, soft keys and edit field of the selected line, which is `line` in the list and
    // `slot` on the screen. `record` is nullptr if the line is not visible.
    void applyLine(const Record& record, int line, int slot);
    bool editsSelectedLine() const { return m_editedLine && m_nEditType > EDIT_OFF; }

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
        std::u16string recordText;  // set by the last record. If the field has another text, the user has changed it
    };

    // Returns std::nullopt if there is no text.
    static std::optional<Caption> captionOf(int textId, const UNICODE_CHAR* text, int alignment);
    void applyPrompt(const StatusLineRecord& record);
    void applySubTitle(const StatusLineRecord& record);
    void showSubTitle();
    void applySoftKeys(const StatusLineRecord& record);
    void applyEditing(const Record& record, int line, int slot);
    void beginEditing(const Record& record, int line, int slot);
    void updateEditing(const Record& record);

    Caption m_ownPrompt;
    Caption m_ownSubTitle;
    std::vector<D_SOFTKEY> m_ownSoftKeys;

    // Of the selected line.
    std::optional<Caption> m_linePrompt;
    std::optional<Caption> m_lineSubTitle;
    std::vector<D_SOFTKEY> m_lineSoftKeys;
    bool m_softKeysRefused = false;  // the panel was showing edit keys, so set the soft keys again later
    std::optional<EditedLine> m_editedLine;
};
