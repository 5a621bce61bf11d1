#include "application/options/labels/relabelScreens.h"

#include <algorithm>
#include <atomic>

#include "application/53xx/phone/buttons/caFb.h"
#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "core/keys/keyCodes.h"
#include "core/messages/to/application.h"
#include "core/messages/to/relabel.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/module/modMgr.h"

namespace {

std::atomic<bool> screenIsOpen{false};

bool mayBeChanged(const LabelEdit& label) {
    return label.flags & LABEL_MAY_BE_CHANGED;
}

std::vector<int> buttonsOf(PhoneView view) {
    CallLock lock;
    return CPhoneScreen::GetInstance().buttonsOf(view);
}

}  // namespace

bool CRelabelLabels::isOpen() {
    return screenIsOpen;
}

void CRelabelLabels::open() {
    screenIsOpen = true;
    modmgr_set_relabel_mode(true);
    showTab(false);
}

void CRelabelLabels::close() {
    screenIsOpen = false;
    modmgr_set_relabel_mode(false);
    if (m_editedLabel)
        leaveEditor();
}

MenuPage CRelabelLabels::buildLines() {
    return m_editedLabel ? editor() : list();
}

bool CRelabelLabels::controlScreen(int key) {
    if (m_editedLabel)
        editorKey(key);
    else if (key == KEY_NavLeft || key == KEY_NavRight)
        showTab(!m_featuresShown);
    else
        return false;
    return true;
}

bool CRelabelLabels::handle(const TaskMessage& message) {
    const auto pressed = message.get(RELABEL_PRESS);
    if (pressed && isCurrent() && !m_editedLabel) {
        showTab(!pressed->isCallAppearance);
        if (const auto label = CCallMgr::labelEditOf(pressed->index))
            edit(*label);
    }
    if (m_editedLabel && (message.is(TEXT_MODE_WITHDRAWN) || message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK)))
        pauseEditor(!message.is(WENT_ON_HOOK));
    return pressed.has_value();
}

// --- The lists ---

std::vector<LabelEdit> CRelabelLabels::labels() const {
    std::vector<LabelEdit> found;
    for (const int button : buttonsOf(m_featuresShown ? PhoneView::features : PhoneView::calls))
        if (const auto label = CCallMgr::labelEditOf(button);
            label && (m_featuresShown || label->flags & LABEL_OF_APPEARANCE))
            found.push_back(*label);
    return found;
}

void CRelabelLabels::showTab(bool features) {
    m_featuresShown = features;
    const std::vector<LabelEdit> shown = labels();
    const auto first = std::ranges::find_if(shown, mayBeChanged);
    selectRow(first == shown.end() ? 0 : static_cast<int>(first - shown.begin()));
}

MenuPage CRelabelLabels::list() {
    const std::vector<LabelEdit> shown = labels();
    const bool hasSelection = selectedRow() < std::ssize(shown);
    const bool isFixed = hasSelection && !mayBeChanged(shown[selectedRow()]);
    MenuPage page{.subTitle = menuText(TEXT_PERSONALIZE_LABELS),
                  .prompt = menuText(isFixed ? PROMPT_THIS_LABEL_CANNOT_BE_CHANGED : PROMPT_SELECT_BUTTON_TO_RELABEL),
                  .hasTabs = true,
                  .keys = {hasSelection && !isFixed ? suggestedKey(SK_EDIT, changesSelected()) : MenuKey{},
                           {},
                           {},
                           menuKey(SK_BACK, goesBack())}};
    for (const LabelEdit& label : shown)
        page.rows.push_back(lineRow(LINE_VALUE, {label.label}, [this, label] { edit(label); }));
    return page;
}

// --- The editor ---

void CRelabelLabels::edit(const LabelEdit& label) {
    constexpr int NEW_LABEL_ROW = 1;
    if (!mayBeChanged(label))
        return refuseKey();
    m_editedLabel = label;
    m_editedRow = selectedRow();
    m_paused = false;
    selectRow(NEW_LABEL_ROW);
    holdDialPad(true);
}

MenuPage CRelabelLabels::editor() const {
    return {.subTitle = menuText(TEXT_RELABEL_BUTTON),
            .prompt = menuText(PROMPT_USE_DIALPAD_TO_ENTER_LABEL),
            .rows = {lineRow(LINE_CURRENT_LABEL, {menuText(TEXT_CURRENT_LABEL) + u':', m_editedLabel->label}),
                     editedRow(LINE_EDIT_LABEL, {menuText(TEXT_NEW_LABEL) + u':', m_editedLabel->label})}};
}

void CRelabelLabels::pauseEditor(bool paused) {
    if (std::exchange(m_paused, paused) == paused)
        return;
    panel().pauseEditMode(paused);
    holdDialPad(!paused);
}

void CRelabelLabels::editorKey(int key) {
    pauseEditor(false);
    const bool isSoftKey = keyClass(key) == KEY_CLASS_SOFT;
    const int result = isSoftKey ? panel().handleKey(keyIndex(key)) : panel().handleEditKey(key);
    if (isSoftKey ? result == SOFTKEY_SAVE : key == KEY_NavOk && result == CPanel::EDIT_NOT_HANDLED)
        save();
    else if (isSoftKey && result == SOFTKEY_CANCEL)
        leaveEditor();
    else if (result == CPanel::EDIT_NO_ROOM)
        refuseKey();
}

void CRelabelLabels::save() {
    LabelEdit changed = *m_editedLabel;
    changed.label = panel().getEditText();
    if (CCallMgr::SaveLabel(changed))
        leaveEditor();
    else
        refuseKey();
}

void CRelabelLabels::leaveEditor() {
    m_editedLabel.reset();
    panel().setEditMode(CPanel::EDIT_OFF);
    holdDialPad(false);
    selectRow(m_editedRow);
}

MenuPage CRestoreDefaultLabels::buildLines() {
    const MenuAction restores = [this] {
        CCallMgr::RestoreFBacp();
        showParentScreen();
    };
    return {.subTitle = menuText(TEXT_RESTORE_DEFAULT_LABELS),
            .prompt = menuText(PROMPT_PRESS_DEFAULT_AGAIN_TO_CONFIRM),
            .keys = {suggestedKey(SK_DEFAULT, restores), {}, {}, menuKey(SK_CANCEL, goesBack())},
            .confirm = restores};
}
