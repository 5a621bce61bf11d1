// A panel that shows what belongs to the selected line of its list. The record of a line (statusLineRecord.h) may have
// a prompt, a sub-title and soft keys; while the line is selected, they stand in place of those of the panel. If the
// line has an editable field, the user can type there at once.
//
// At first the field has the text of the record. A new record for the line replaces that text, unless the user has
// changed it. A soft key that confirms ("Save", "Enter", ...) shows once a record sets its `bHighlighted`, and then
// stays: only setSoftKeyState() or the end of the text entry hides it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "manager/graphics/panel/panel.h"

class CSelectionPanel : public CPanel {
public:
    using CPanel::CPanel;

    // These set what belongs to the panel. When the list is next painted, what the selected line has replaces it again.
    // The results are those of CPanel.
    void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false) override;
    void setSubTitle(const UNICODE_CHAR* text, bool repaint = false) override;
    void setSubTitleMLS(int textId, bool repaint = false) override;
    int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false) override;
    int setSoftKey(int index, const D_SOFTKEY& record) override;
    int deleteSoftKeys(bool repaint = false) override;

    // Forgets what the user has typed: when the list is next updated, the text is that of the record again.
    void discardEditedLine();

protected:
    using Record = std::shared_ptr<const StatusLineRecord>;

    // Shows what belongs to the selected line, `line` in the list and `place` on the screen. Null: it does not show.
    void applyLine(const Record& record, int line, int place);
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
        std::u16string givenText;  // what a record has last put into the field. Another text there is the user's
    };

    static std::optional<Caption> captionOf(int textId, const UNICODE_CHAR* text, int alignment);  // none: no text
    void applyPrompt(const StatusLineRecord& record);
    void applySubTitle(const StatusLineRecord& record);
    void showSubTitle();
    void applySoftKeys(const StatusLineRecord& record);
    void applyEditing(const Record& record, int line, int place);
    void beginEditing(const Record& record, int line, int place);
    void updateEditing(const Record& record);

    Caption m_ownPrompt;
    Caption m_ownSubTitle;
    std::vector<D_SOFTKEY> m_ownSoftKeys;

    // What shows now because it belongs to the selected line.
    std::optional<Caption> m_linePrompt;
    std::optional<Caption> m_lineSubTitle;
    std::vector<D_SOFTKEY> m_lineSoftKeys;
    bool m_softKeysRefused = false;  // the edit keys stood there, so the soft keys must be set again afterwards
    std::optional<EditedLine> m_edited;
};
