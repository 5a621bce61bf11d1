#include "manager/graphics/panel/panel.h"

#include "core/softwareRelease.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr int TITLE_FIELD = 0;  // also that of a prompt

std::u16string stored(const UNICODE_CHAR* text) {
    constexpr size_t LONGEST = 49;
    return text ? std::u16string(std::u16string_view(text).substr(0, LONGEST)) : std::u16string();
}

// On the narrower displays a prompt needs the room of the title icon.
bool iconMakesRoom(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::small || layout.kind == DisplayLayout::medium;
}

// Where a title line has room for a text at its right end; -1 when it has none.
int rightTextField(int lineType) {
    switch (lineType) {
        case LINE_TITLE:
        case LINE_TITLE_TOUCH:
        case LINE_TITLE_AGENT_TOUCH:
            return 3;
        case LINE_TITLE_MEDIUM:
            return 4;
        case LINE_TITLE_AGENT:
        case LINE_TITLE_AGENT_MEDIUM:
            return 7;
        case LINE_TITLE_ICONS_TOUCH:
            return 6;
        default:
            return -1;
    }
}

}  // namespace

CPanel::CPanel(int viewIndex, int panelId, const DisplayLayout& layout)
    : CWidget(layout.panel, true, layout),
      m_pTitleLine(makeWidget<CTitleLine>(layout)),
      m_pPromptLine(makeWidget<CPromptLine>(layout)),
      m_pSoftkeyPanel(makeWidget<CSoftkeyPanel>(layout)),
      m_nViewIndex(viewIndex),
      m_nPanelId(panelId) {
    m_name = "CPanel";
    m_pPromptLine->setVisible(false);
    m_pTitleLine->setParentItem(this);
    m_pPromptLine->setParentItem(this);
    m_pSoftkeyPanel->setParentItem(this);
}

CPanel::~CPanel() = default;

// --- Life ---

void CPanel::start() {
    DisplayLock lock;
    CWidget::start();
    m_pTitleLine->start();
    m_pPromptLine->start();
    m_pSoftkeyPanel->start();
    m_pPromptLine->setVisible(!m_bPromptOnTitle);
    if (m_nEditType > EDIT_OFF)
        m_pEditLine->start();
}

void CPanel::stop() {
    DisplayLock lock;
    m_pTitleLine->stop();
    m_pPromptLine->stop();
    m_pSoftkeyPanel->stop();
    if (m_symbolOverlayShown)
        setCursorWidget(nullptr);
    if (m_nEditType > EDIT_OFF) {
        charCommit();
        m_pEditLine->stop();
    }
    hideStrip();
    CWidget::stop();
}

void CPanel::repaint() {
    DisplayLock lock;
    CWidget::repaint();
    if (const UNICODE_CHAR* timer = titleTimer())
        setTitleLineText(timer);
    m_pTitleLine->repaint();
    m_pPromptLine->repaint();
    m_pSoftkeyPanel->repaint();
    if (m_nEditType > EDIT_OFF)
        m_pEditLine->repaint();
}

std::array<CWidget*, 5> CPanel::parts() const {
    return {m_pTitleLine.get(), m_pPromptLine.get(), m_pExtraLine.get(), m_pEditLine.get(), m_pSoftkeyPanel.get()};
}

int CPanel::suspendPaint() {
    DisplayLock lock;
    for (CWidget* part : parts())
        if (part)
            part->suspendPaint();
    CWidget::suspendPaint();
    CWidget::repaint();  // once painting goes on
    return 1;
}

int CPanel::resumePaint(bool flush) {
    DisplayLock lock;
    for (CWidget* part : parts())
        if (part)
            part->resumePaint(flush);
    return CWidget::resumePaint(flush);
}

// A panel keeps its layout, which its place among the panels decides.
void CPanel::relayout() {
    repaint();
}

int CPanel::clear() {
    DisplayLock lock;
    if (m_nEditType > EDIT_OFF)
        setEditMode(EDIT_OFF);
    setTitle(nullptr);
    setSubTitle(nullptr);
    setPrompt(nullptr);
    setTitleLineText(nullptr);
    deleteSoftKeys();
    return 1;
}

// --- Ground ---

int CPanel::getBackgroundImage(std::string& name, CRect& crop) {
    DisplayLock lock;
    if (m_layout.kind != DisplayLayout::medium)
        return 1;
    const int style = backgroundStyle();
    name = std::string("res://5311/common/background/") + (style == BACKGROUND_ABOUT   ? "bkg_about_rebrand.png"
                                                           : style == BACKGROUND_WHITE ? "bkg_5311White.jpg"
                                                                                       : "bkg_6line_text.jpg");
    crop = m_layout.panel;
    return 1;
}

void CPanel::draw() {
    if (drawBackgroundImage(true) != 1)
        m_surface->FillRect(0, 0, width(), height(), COLOUR_WHITE, COLOUR_WHITE);
    if (backgroundStyle() == BACKGROUND_ABOUT)
        drawRelease();
}

void CPanel::drawRelease() {
    CPoint at;
    switch (m_layout.kind) {
        case DisplayLayout::medium:
            at = {15, 140};
            break;
        case DisplayLayout::large:
            at = {4, 160};
            break;
        case DisplayLayout::largeAlternate:
            at = {4, 150};
            break;
        default:
            return;
    }
    constexpr std::string_view NUMBER = SOFTWARE_RELEASE;
    const std::u16string release = u"Release " + std::u16string(NUMBER.begin(), NUMBER.end());
    const int lineHeight = m_surface->GetTextHeight();
    CRect box = CRect::ofSize(at.x, at.y, width() - 2 * at.x, lineHeight);
    drawMLSText(TEXT_VELOR_IP_DESKPHONE, ALIGN_LEFT, false, box, COLOUR_BLACK);
    box.offset(0, lineHeight);
    drawTextRun({.text = release, .box = box, .colour = COLOUR_BLACK});
}

// --- Title ---

bool CPanel::promptIsPresent() const {
    return !m_szPrompt.empty() || (m_nPromptId != 0 && m_nPromptId != NO_TEXT_ID);
}

int CPanel::subTitleField() const {
    return m_layout.kind == DisplayLayout::medium ? 3 : 2;
}

CLine* CPanel::promptHolder() const {
    return m_bPromptOnTitle ? static_cast<CLine*>(m_pTitleLine.get()) : m_pPromptLine.get();
}

// An empty text is only remembered: what the title line shows stays until it is cleared with null.
void CPanel::setTitle(const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    m_nTitleId = 0;
    m_szTitle = stored(text);
    if (displayState.callCentreMode() && (!text || promptCoversTitle()))
        return;
    if (!text || !m_szTitle.empty())
        m_pTitleLine->setFieldText(m_szTitle.c_str(), TITLE_FIELD);
    if (repaintNow)
        m_pTitleLine->repaint();
}

void CPanel::setTitleMLS(int textId, bool repaintNow) {
    DisplayLock lock;
    m_nTitleId = textId;
    if (displayState.callCentreMode() && promptCoversTitle())
        return;
    m_pTitleLine->setFieldMLS(textId, TITLE_FIELD);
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
    m_pTitleLine->setFieldText(shown.c_str(), subTitleField());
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
    m_pTitleLine->setFieldMLS(textId, subTitleField());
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
    DisplayLock lock;
    const int field = rightTextField(m_pTitleLine->getLineType());
    if (field >= 0)
        m_pTitleLine->setFieldText(text, field);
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
    const bool wasShown = promptIsPresent();
    m_nPromptId = 0;
    m_szPrompt = text && *text != u' ' ? stored(text) : std::u16string();
    if (m_szPrompt.empty()) {
        promptCleared(wasShown, repaintNow);
    } else {
        promptHolder()->setFieldText(m_szPrompt.c_str(), TITLE_FIELD);
        if (m_bPromptOnTitle)
            showPromptOnTitle();
        m_pPromptLine->setVisible(!m_bPromptOnTitle);
    }
    if (repaintNow)
        promptHolder()->repaint();
}

void CPanel::setPromptMLS(int textId, int, bool repaintNow) {
    DisplayLock lock;
    const bool wasShown = promptIsPresent();
    const bool accepted = textId != NO_TEXT_ID && m_pPromptLine->setFieldMLS(textId, TITLE_FIELD) == 1;
    m_nPromptId = accepted ? textId : NO_TEXT_ID;
    m_szPrompt.clear();
    if (!accepted) {
        promptCleared(wasShown, repaintNow);
    } else if (m_bPromptOnTitle) {
        m_pTitleLine->setFieldMLS(textId, TITLE_FIELD);
        showPromptOnTitle();
    }
    m_pPromptLine->setVisible(!m_bPromptOnTitle);
    if (repaintNow)
        promptHolder()->repaint();
}

// The prompt takes the title line for itself. The sub-title stays stored for the time after it.
void CPanel::showPromptOnTitle() {
    m_pTitleLine->setFieldMLS(NO_TEXT_ID, subTitleField());
    if (!iconMakesRoom(m_layout))
        return;
    m_pTitleLine->setTitleIconType(CTitleLine::ARROWS_NONE);
    if (m_nEditType > EDIT_OFF)
        showEditIndicator();  // which has the place of the icon
}

// Only call-centre panels remember their sub-title.
void CPanel::promptCleared(bool wasShown, bool repaintNow) {
    if (wasShown || displayState.callCentreMode())
        promptHolder()->setFieldText(nullptr, TITLE_FIELD);
    restoreTitle(repaintNow);
    if (displayState.callCentreMode())
        restoreSubTitle(repaintNow);
}

void CPanel::showPromptOrTitle() {
    if (m_nPromptId != 0 && m_nPromptId != NO_TEXT_ID)
        promptHolder()->setFieldMLS(m_nPromptId, TITLE_FIELD);
    else
        promptHolder()->setFieldText(m_szPrompt.c_str(), TITLE_FIELD);
    if (!promptIsPresent())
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
        m_pTitleLine->setFieldMLS(NO_TEXT_ID, subTitleField());
}

// The strip of the contact search, in place of the line that holds the prompt.
void CPanel::showSymbolLine(bool show) {
    DisplayLock lock;
    CSymbolLine* strip = CViewManager::getInstance()->createAuxWidget(show);
    if (show) {
        strip->setParentItem(this);
        strip->setLineMode(m_layout.kind == DisplayLayout::medium ? LINE_EDIT_NAME_MEDIUM : LINE_EDIT_NAME);
        m_pPromptLine->stop();
    } else {
        strip->setLineMode(LINE_CANDIDATES);
        promptHolder()->start();
    }
    promptHolder()->setVisible(!show);
    m_pPromptLine->setIcon(show ? WIDGET_ICON_SEARCH : WIDGET_ICON_PLAIN, true);
}

// --- Soft keys ---

int CPanel::setSoftKeys(const D_SOFTKEY* records, int count, bool repaintNow) {
    m_pSoftkeyPanel->setSoftKeys(records, count);
    if (repaintNow)
        m_pSoftkeyPanel->repaint();
    return 1;
}

int CPanel::setSoftKey(int index, const D_SOFTKEY& record) {
    const int result = m_pSoftkeyPanel->setSoftKey(index, record);
    m_pSoftkeyPanel->repaint();
    return result;
}

int CPanel::deleteSoftKeys(bool repaintNow) {
    const int result = m_pSoftkeyPanel->deleteSoftKeys();
    if (repaintNow)
        m_pSoftkeyPanel->repaint();
    return result;
}

int CPanel::updateSoftkeyPanel(CSoftkeyPanel::Records& records, int& count) const {
    return m_pSoftkeyPanel->updateSoftKeys(records, count);
}

int CPanel::setSoftKeyState(bool confirm, bool highlight, int index) {
    return m_pSoftkeyPanel->setSoftKeyState(confirm, highlight, index);
}

int CPanel::setSoftKeyFlag(bool cancelEnabled) {
    return m_pSoftkeyPanel->setCancelEnabled(cancelEnabled);
}
