// The symbol picker of a panel, for text entry.
#include "core/keys/keyCodes.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/panel.h"
#include "manager/resources/texts/textIds.h"

namespace {
constexpr int Z_SYMBOL_OVERLAY = 5;  // above the rows and the edit line
}  // namespace

int CPanel::setCursorWidget(CWidget* widget) {
    DisplayLock lock;
    if (widget && m_nEditType > EDIT_OFF)
        openSymbolOverlay();
    else if (!widget && m_symbolOverlayShown)
        closeSymbolOverlay();
    return EDIT_DONE;
}

void CPanel::openSymbolOverlay() {
    charCommit();
    if (!m_pSymbolOverlay)
        m_pSymbolOverlay = makeWidget<CSymbolOverlay>(m_layout);
    m_pSymbolOverlay->setAsciiTblFlag(m_bSymbolOption);
    m_pSymbolOverlay->reset();
    m_pSymbolOverlay->setParentItem(this);
    m_pSymbolOverlay->setZValue(Z_SYMBOL_OVERLAY);
    m_pSymbolOverlay->setVisible(true);
    m_pSymbolOverlay->start();
    m_pSymbolOverlay->repaint();
    m_pEditLine->setVisible(false);
    m_pSoftkeyPanel->setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_SYMBOLS);
    m_pSoftkeyPanel->setSoftKeyMode(true, m_nEditType, true);
    showSymbolCaption();
    displayState.symbolOverlayShown = m_symbolOverlayShown = true;
    showEditIndicator();
}

void CPanel::showSymbolCaption() {
    lineForPrompt()->setFieldMLS(PROMPT_PRESS_INSERT_TO_INSERT_CHARACTER, CAPTION_FIELD);
    lineForPrompt()->repaint();
}

void CPanel::closeSymbolOverlay() {
    displayState.symbolOverlayShown = m_symbolOverlayShown = false;
    m_pSymbolOverlay->stop();
    m_pSymbolOverlay->setVisible(false);
    m_pSymbolOverlay->setParentItem(nullptr);
    m_pEditLine->start();
    m_pEditLine->setVisible(true);
    showEditCursor();
    m_pSoftkeyPanel->setEditSoftKeySet(CSoftkeyPanel::EDIT_SET_PREVIOUS);
    m_pSoftkeyPanel->setSoftKeyMode(true, m_nEditType, true);
    updateEditKeys();
    showPromptOrTitle();
    showEditIndicator();
    lineForPrompt()->repaint();
}

int CPanel::symbolOverlayKey(int key) {
    showSymbolCaption();  // the application may have replaced the caption with a prompt
    switch (key) {
        case KEY_NavLeft:
            return m_pSymbolOverlay->moveLeft(true);
        case KEY_NavRight:
            return m_pSymbolOverlay->moveRight(true);
        case KEY_NavUp:
            return m_pSymbolOverlay->moveUp();
        case KEY_NavDown:
            return m_pSymbolOverlay->moveDown();
        case KEY_NavUpPage:
            return m_pSymbolOverlay->pageUp();
        case KEY_NavDownPage:
            return m_pSymbolOverlay->pageDown();
        case KEY_NavOk:
            return insertSymbol();
        default:
            return EDIT_NOT_HANDLED;
    }
}

int CPanel::insertSymbol() {
    DisplayLock lock;
    if (!m_symbolOverlayShown)
        return EDIT_NOT_HANDLED;
    const std::u16string symbol = m_pSymbolOverlay->getSelectedText();
    if (!hasRoomFor(static_cast<int>(symbol.size())))
        return EDIT_NO_ROOM;
    m_editText.insert(symbol);
    showEditText(false);
    closeSymbolOverlay();
    return EDIT_DONE;
}
