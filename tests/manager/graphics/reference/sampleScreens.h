// Screens as applications would show them. Together they contain most of what the display can draw.
#pragma once

#include <string_view>
#include <vector>

#include "core/keys/keyCodes.h"
#include "core/messages/taskNumbers.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/offered/softKeyTemplates.h"
#include "manager/graphics/panel/localPanel.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"

// Puts made-up calls, forms and notices on the view manager's panels so that a test can paint
// them. The list screens first fill m_lines, then list() makes a new panel with this object as its
// scroll interface, and the panel fetches its rows through cbLineUpdate. show() finally makes the
// panel current on the one screen number used here. m_lines holds the rows of the latest list
// screen only, so an earlier panel that asked again would get the newer rows.
class SampleScreens : public CInterfaceScrollPanel {
public:
    SampleScreens() {
        CTopLine& topLine = *m_views.getTopLine();
        topLine.setText(CTopLine::EXTENSION, u"4711");
        topLine.setText(CTopLine::DATE, u"9:41am 3/14/26");
    }
    // The panels hold a pointer to this object as their scroll interface, so they are deleted
    // before it goes.
    ~SampleScreens() { m_views.reset(); }

    // Has a title, rows with icons, timers and right-aligned texts, a scroll bar, and more soft keys than positions.
    CPanel& calls() {
        constexpr int CONFERENCE_KEYS = 55;
        constexpr CallState ACTIVE = {ICON_CALL_ACTIVE, WIDGET_ICON_ROW_ACTIVE};
        constexpr CallState ALERTING = {ICON_CALL_ALERTING, WIDGET_ICON_ROW_ALERTING};
        constexpr CallState HELD = {ICON_CALL_HELD, WIDGET_ICON_ROW_HELD};
        m_lines = {line(LINE_CALL, {u"", u"Anna Schröder", u"", u"12:07"}, ACTIVE),
                   line(LINE_CALL, {u"", u"Ελένη Παππά", u"", u"0:42"}, HELD),
                   line(LINE_CALL, {u"", u"Иван Петров"}, ALERTING), line(LINE_LABEL_VALUE, {u"Call timer", u"On"})};
        // Must come before list(), which tells the panel how many lines there are. The four rows
        // above stay and eight equal ones follow.
        m_lines.resize(12, line(LINE_LABEL_VALUE, {u"Ring tone", u"Classic 3"}));
        CScrollPanel& panel = list(u"Phone");
        panel.setSubTitle(u"3 calls", false);
        CSoftkeyPanel::Records keys;
        // The template is written into keys while the arguments are evaluated, so the records are
        // filled before setSoftKeys runs. The result of prepareSKTemplate is passed on as their
        // number.
        panel.setSoftKeys(keys.data(), prepareSKTemplate(CONFERENCE_KEYS, keys.data(), CSoftkeyPanel::KEYS), false);
        return show(panel);
    }

    // Shows a form with a prompt, whose first line is being edited.
    CPanel& form(const UNICODE_CHAR* typed) {
        m_lines = {line(LINE_EDIT_USER, {u"Name:", typed}), line(LINE_REALM, {u"Number:", u"2101"})};
        CScrollPanel& panel = list(u"New contact");
        panel.setPrompt(u"Enter text with dialpad.", ALIGN_LEFT, false);
        show(panel);
        panel.getSoftkeyPanel()->setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_SAVE);
        panel.getSoftkeyPanel()->setSoftKeyMode(true, panel.isEditMode(), true);
        panel.setSoftKeyState(true, false, -1);
        return panel;
    }

    // Sets its labels directly and needs neither m_lines nor the scroll interface. The cast relies
    // on the unused panel id, for which a panel of the type PANEL_LOCAL is created.
    CLocalPanel& startUp() {
        auto& panel = static_cast<CLocalPanel&>(*m_views.getOrCreatePanel(SCREEN, 0, m_nextPanelId++, PANEL_LOCAL));
        panel.setLineLabel(0, u"Starting...", false);
        panel.setLineLabel(1, u"DHCP: 12 secs", false);
        show(panel);
        return panel;
    }

    CPanel& about() {
        m_lines.clear();
        CScrollPanel& panel = list(nullptr);
        panel.setLinesSelectable(true);
        panel.setBackgroundStyle(CPanel::BACKGROUND_ABOUT, false);
        panel.setPrompt(u"Press Back to return to main menu", ALIGN_LEFT, false);
        // Three empty records put Back at the fourth position.
        const D_SOFTKEY keys[] = {{}, {}, {}, {.nType = SOFTKEY_TEXT_ID, .bHighlighted = true, .labelId = SK_BACK}};
        panel.setSoftKeys(keys, std::size(keys), false);
        return show(panel);
    }

    // An index outside m_lines throws instead of yielding a wrong row.
    std::optional<StatusLineRecord> cbLineUpdate(int, int, int number) override { return m_lines.at(number); }

private:
    static constexpr int SCREEN = TASK_OPTIONS;

    struct CallState {
        int icon, rowPicture;
    };

    // Text n goes into field n, so calls pass an empty first text to keep field 0 for the icon.
    // Without a state, both icon numbers are 0.
    static StatusLineRecord line(int lineTemplate, std::vector<const UNICODE_CHAR*> texts, CallState state = {}) {
        StatusLineRecord record{.lineMode = lineTemplate, .stateIcon = state.rowPicture};
        for (size_t field = 0; field < texts.size(); ++field)
            record.fields[field].setText(texts[field]);
        record.fields[0].value = state.icon;
        return record;
    }

    CScrollPanel& list(const UNICODE_CHAR* title) {
        CScrollPanel& panel = *m_views.getPanel(SCREEN, 0, m_nextPanelId++);
        panel.setScrollInterface(this);
        panel.setTitle(title, false);
        panel.setNumOfLines(static_cast<int>(m_lines.size()), LINE_TEXT, false);
        return panel;
    }

    CPanel& show(CPanel& panel) {
        m_views.setCurrentScrollPanel(SCREEN, 0, panel.getPanelId());
        m_views.showScreen(SCREEN);
        return panel;
    }

    CViewManager& m_views = *CViewManager::getInstance();
    std::vector<StatusLineRecord> m_lines;
    // Counts on through all screens, so that none of them inherits the state of an earlier panel.
    int m_nextPanelId = 0;
};
