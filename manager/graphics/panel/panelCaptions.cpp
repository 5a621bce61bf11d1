// Title, sub-title and prompt of a panel, which share one line on most screens.
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/searchTemplate.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

std::u16string stored(const UNICODE_CHAR* text) {
    constexpr size_t MAX_LENGTH = 49;
    return text ? std::u16string(std::u16string_view(text).substr(0, MAX_LENGTH)) : std::u16string();
}

// On the narrower displays, a prompt needs the space of the title icon.
bool iconMakesRoom(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::small || layout.kind == DisplayLayout::medium;
}

}  // namespace

// --- Title ---

bool CPanel::hasPrompt() const {
    return !m_szPrompt.empty() || (m_nPromptId != 0 && m_nPromptId != NO_TEXT_ID);
}

CLine* CPanel::lineForPrompt() const {
    return m_bPromptOnTitle ? static_cast<CLine*>(m_pTitleLine.get()) : m_pPromptLine.get();
}

// An empty text is only stored: the title line keeps its text. On a call-centre phone, nullptr does the same.
void CPanel::setTitle(const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    m_nTitleId = 0;
    m_szTitle = stored(text);
    if (displayState.callCentreMode() && (!text || promptCoversTitle()))
        return;
    if (!text || !m_szTitle.empty())
        m_pTitleLine->setFieldText(m_szTitle.c_str(), CAPTION_FIELD);
    if (repaintNow)
        m_pTitleLine->repaint();
}

void CPanel::setTitleMLS(int textId, bool repaintNow) {
    DisplayLock lock;
    m_nTitleId = textId;
    if (displayState.callCentreMode() && promptCoversTitle())
        return;
    m_pTitleLine->setFieldMLS(textId, CAPTION_FIELD);
    if (repaintNow)
        m_pTitleLine->repaint();
}

void CPanel::setSubTitle(const UNICODE_CHAR* text, bool repaintNow) {
    setSubTitleAligned(text, ALIGN_CENTRE, repaintNow);
}

void CPanel::setSubTitleMLS(int textId, bool repaintNow) {
    setSubTitleMLSAligned(textId, ALIGN_CENTRE, repaintNow);
}

void CPanel::setSubTitleAligned(const UNICODE_CHAR* text, int alignment, bool repaintNow) {
    DisplayLock lock;
    const std::u16string shown = text ? text : u"";
    if (displayState.callCentreMode()) {
        m_szSubTitle = stored(text);
        m_nSubTitleId = 0;
        if (!text)
            return;
    }
    m_nSubTitleAlign = alignment;
    if (promptCoversTitle())
        return;
    m_pTitleLine->setFieldText(shown.c_str(), m_pTitleLine->subTitleField());
    m_pTitleLine->setSubTitleAlignment(alignment);
    if (repaintNow)
        m_pTitleLine->repaint();
}

void CPanel::setSubTitleMLSAligned(int textId, int alignment, bool repaintNow) {
    DisplayLock lock;
    if (displayState.callCentreMode()) {
        m_nSubTitleId = textId;
        m_szSubTitle.clear();
    }
    m_nSubTitleAlign = alignment;
    m_pTitleLine->setSubTitleAlignment(alignment);
    if (promptCoversTitle())
        return;
    m_pTitleLine->setFieldMLS(textId, m_pTitleLine->subTitleField());
    if (repaintNow)
        m_pTitleLine->repaint();
}

void CPanel::storeSubTitle(const UNICODE_CHAR* text) {
    DisplayLock lock;
    m_szSubTitle = stored(text);
    if (m_szSubTitle.empty())
        m_nSubTitleId = NO_TEXT_ID;
}

void CPanel::setTitleLineText(const UNICODE_CHAR* text) {
    m_pTitleLine->setRightText(text);
}

void CPanel::setTitleLineMode(int templateId) {
    constexpr int ORDINARY = -1;
    DisplayLock lock;
    if (templateId == ORDINARY)
        m_pTitleLine->setSubTitleAlignment(ORDINARY);
    else
        m_pTitleLine->setLineMode(templateId);
}

void CPanel::setTitleLineData(const StatusLineRecord& record) {
    DisplayLock lock;
    m_pTitleLine->setLineData(record, m_pTitleLine->getLineType());
    if (m_nEditType > EDIT_OFF)
        showEditIndicator();
}

void CPanel::setSubTitleLineMode(int templateId) {
    DisplayLock lock;
    m_pPromptLine->setLineMode(templateId);
}

void CPanel::setSubTitleLineData(const StatusLineRecord& record) {
    DisplayLock lock;
    m_pPromptLine->setLineData(record, m_pPromptLine->getLineType());
}

void CPanel::setPromptLineData(const StatusLineRecord& record) {
    DisplayLock lock;
    if (!m_pExtraLine)
        return;
    m_pExtraLine->setLineData(record, m_pExtraLine->getLineType());
    m_pExtraLine->repaint();
}

// --- Prompt ---

void CPanel::setPrompt(const UNICODE_CHAR* text, int, bool repaintNow) {
    DisplayLock lock;
    const bool wasShown = hasPrompt();
    m_nPromptId = 0;
    m_szPrompt = text && *text != u' ' ? stored(text) : std::u16string();
    if (m_szPrompt.empty()) {
        onPromptCleared(wasShown, repaintNow);
    } else {
        lineForPrompt()->setFieldText(m_szPrompt.c_str(), CAPTION_FIELD);
        if (m_bPromptOnTitle)
            showPromptOnTitle();
        m_pPromptLine->setVisible(!m_bPromptOnTitle);
    }
    if (repaintNow)
        lineForPrompt()->repaint();
}

void CPanel::setPromptMLS(int textId, int, bool repaintNow) {
    DisplayLock lock;
    const bool wasShown = hasPrompt();
    const bool accepted = textId != NO_TEXT_ID && m_pPromptLine->setFieldMLS(textId, CAPTION_FIELD) == 1;
    m_nPromptId = accepted ? textId : NO_TEXT_ID;
    m_szPrompt.clear();
    if (!accepted) {
        onPromptCleared(wasShown, repaintNow);
    } else if (m_bPromptOnTitle) {
        m_pTitleLine->setFieldMLS(textId, CAPTION_FIELD);
        showPromptOnTitle();
    }
    m_pPromptLine->setVisible(!m_bPromptOnTitle);
    if (repaintNow)
        lineForPrompt()->repaint();
}

// The prompt uses the whole title line, so the sub-title is erased. Only call-centre phones have stored it.
void CPanel::showPromptOnTitle() {
    m_pTitleLine->setFieldMLS(NO_TEXT_ID, m_pTitleLine->subTitleField());
    if (!iconMakesRoom(m_layout))
        return;
    m_pTitleLine->setTitleIconType(CTitleLine::ARROWS_NONE);
    if (m_nEditType > EDIT_OFF)
        showEditIndicator();  // the icon for the EditType uses the same field
}

// Only call-centre phones restore the sub-title.
void CPanel::onPromptCleared(bool wasShown, bool repaintNow) {
    if (wasShown || displayState.callCentreMode())
        lineForPrompt()->setFieldText(nullptr, CAPTION_FIELD);
    restoreTitle(repaintNow);
    if (displayState.callCentreMode())
        restoreSubTitle(repaintNow);
}

void CPanel::showPromptOrTitle() {
    if (m_nPromptId != 0 && m_nPromptId != NO_TEXT_ID)
        lineForPrompt()->setFieldMLS(m_nPromptId, CAPTION_FIELD);
    else
        lineForPrompt()->setFieldText(m_szPrompt.c_str(), CAPTION_FIELD);
    if (!hasPrompt())
        restoreTitle(false);
}

void CPanel::restoreTitle(bool repaintNow) {
    if (m_nTitleId != 0)
        setTitleMLS(m_nTitleId, repaintNow);
    else if (!m_szTitle.empty())
        setTitle(m_szTitle.c_str(), repaintNow);
}

void CPanel::restoreSubTitle(bool repaintNow) {
    if (m_nSubTitleId != 0)
        setSubTitleMLSAligned(m_nSubTitleId, m_nSubTitleAlign, repaintNow);
    else if (!m_szSubTitle.empty())
        setSubTitleAligned(m_szSubTitle.c_str(), m_nSubTitleAlign, repaintNow);
    else
        m_pTitleLine->setFieldMLS(NO_TEXT_ID, m_pTitleLine->subTitleField());
}

// Shows or hides the candidate strip as the background of a contact search, in place of the prompt.
void CPanel::showSymbolLine(bool show) {
    DisplayLock lock;
    CSymbolLine* strip = CViewManager::getInstance()->createAuxWidget(show);
    if (show) {
        strip->setParentItem(this);
        strip->setLineMode(searchTemplate(m_layout));
        m_pPromptLine->stop();
    } else {
        strip->setLineMode(LINE_CANDIDATES);
        lineForPrompt()->start();
    }
    lineForPrompt()->setVisible(!show);
    m_pPromptLine->setIcon(show ? WIDGET_ICON_SEARCH : WIDGET_ICON_PLAIN, true);
}
