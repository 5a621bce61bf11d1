#include "manager/graphics/panel/panel.h"

#include "core/product/softwareRelease.h"
#include "manager/graphics/panel/backgroundPictures.h"
#include "manager/resources/texts/textIds.h"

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

// --- Start and stop ---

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
    CWidget::repaint();  // deferred until painting is resumed
    return 1;
}

int CPanel::resumePaint(bool flush) {
    DisplayLock lock;
    for (CWidget* part : parts())
        if (part)
            part->resumePaint(flush);
    return CWidget::resumePaint(flush);
}

// The layout of a panel never changes, so this only repaints.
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

// --- Background ---

int CPanel::getBackgroundImage(std::string& name, CRect& crop) {
    DisplayLock lock;
    if (m_layout.kind != DisplayLayout::medium)
        return 1;
    const int style = backgroundStyle();
    name = style == BACKGROUND_ABOUT   ? ABOUT_BACKGROUND_PICTURE
           : style == BACKGROUND_WHITE ? WHITE_BACKGROUND_PICTURE
                                       : PLAIN_BACKGROUND_PICTURE;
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
