#include "manager/graphics/panel/localPanel.h"

#include "core/log/eventLog.h"
#include "manager/graphics/panel/backgroundPictures.h"
#include "manager/graphics/panel/logo.h"
#include "manager/graphics/panel/progressBlocks.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int LABEL_LINES = 2;  // the lines that support setLineLabel()
constexpr int PROGRESS_PRIORITY = 140;

}  // namespace

CLocalPanel::CLocalPanel(int viewIndex, int panelId, const DisplayLayout& layout) : CPanel(viewIndex, panelId, layout) {
    m_name = "CLocalPanel";
}

CLocalPanel::~CLocalPanel() = default;

void CLocalPanel::build() {
    DisplayLock lock;
    m_pSoftkeyPanel->setVisible(false);
    m_pTitleLine->setParentItem(nullptr);
    m_pPromptLine->setParentItem(nullptr);
    m_localLines.clear();
    for (int i = 0; i < m_layout.localLineCount; ++i) {
        m_localLines.push_back(makeWidget<CLocalLine>(i, m_layout));
        m_localLines.back()->setGeometryRect(m_layout.localLine[i]);
        m_localLines.back()->setParentItem(this);
    }
}

void CLocalPanel::repaint() {
    DisplayLock lock;
    if (!m_running)
        return;
    CPanel::repaint();
    for (const auto& localLine : m_localLines)
        localLine->repaint();
}

int CLocalPanel::clear() {
    DisplayLock lock;
    const int result = CPanel::clear();
    for (const auto& localLine : m_localLines)
        localLine->setFieldText(nullptr, 0);
    return result;
}

int CLocalPanel::getBackgroundImage(std::string& name, CRect& crop) {
    DisplayLock lock;
    if (m_layout.kind == DisplayLayout::medium) {
        name = WHITE_BACKGROUND_PICTURE;
        crop = m_layout.panel;
    }
    return 1;
}

void CLocalPanel::draw() {
    if (drawBackgroundImage(true) != 1)
        m_surface->FillRect(0, 0, width(), height(), COLOUR_WHITE, COLOUR_WHITE);

    const char* logo = logoPicture(m_layout);
    int logoWidth = 0, logoHeight = 0;
    if (!m_surface->GetImageSize(logo, &logoWidth, &logoHeight))
        return;
    // A separator divides the logo from the lines below it.
    constexpr int GAP = 4;
    const int separatorTop = m_layout.localLine[0].top - 2;
    m_surface->DrawImage(logo, (width() - logoWidth) / 2, separatorTop - GAP - logoHeight);
    const auto [left, right] = m_layout.localMargins;
    m_surface->DrawLine(left, separatorTop, width() - 1 - right, separatorTop, COLOUR_BLACK);
}

// --- Text entry: the edit line replaces a local line ---

int CLocalPanel::setEditMode(int type, int lineIndex, int, int softKeySet) {
    DisplayLock lock;
    if (CLocalLine* covered = line(m_nEditLine)) {
        covered->start();
        covered->setVisible(true);
    }
    m_nEditLine = type > EDIT_OFF ? lineIndex : -1;
    if (CLocalLine* covered = line(m_nEditLine))
        covered->setVisible(false);
    return CPanel::setEditMode(type, lineIndex, CAppLine::LOCAL_ROW, softKeySet);
}

int CLocalPanel::setEditLineText(const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    if (!m_pEditLine)
        return -1;
    m_pEditLine->setFieldText(text, 0);
    if (repaintNow)
        m_pEditLine->repaint();
    return 1;
}

int CLocalPanel::setEditLabel(int textId, bool repaintNow) {
    DisplayLock lock;
    if (!m_pEditLine)
        return -1;
    m_pEditLine->setFieldMLS(textId, 0);
    if (repaintNow)
        repaint();
    return 1;
}

// --- Labels ---

CLocalLine* CLocalPanel::line(int index) const {
    return index >= 0 && index < static_cast<int>(m_localLines.size()) ? m_localLines[index].get() : nullptr;
}

// `changed` is nullptr if there is no such line.
int CLocalPanel::changeLine(CLocalLine* changed, int lineMode, bool repaintNow, const std::function<void()>& change) {
    if (m_progress.isRunning())
        return -1;
    if (!changed)
        return 0;
    changed->setLineMode(lineMode);
    change();
    if (repaintNow)
        changed->repaint();
    return 1;
}

int CLocalPanel::setLineLabel(int index, const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    CLocalLine* changed = text && index < LABEL_LINES ? line(index) : nullptr;
    return changeLine(changed, LINE_PROMPT, repaintNow, [&] { changed->setFieldText(text, 0); });
}

int CLocalPanel::setLineLabelIndexed(int index, int textId, bool repaintNow) {
    DisplayLock lock;
    CLocalLine* changed = index < LABEL_LINES ? line(index) : nullptr;
    return changeLine(changed, LINE_PROMPT, repaintNow, [&] { changed->setFieldMLS(textId, 0); });
}

int CLocalPanel::setLineLabelField(int index, int field, const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    CLocalLine* changed = text ? line(index) : nullptr;
    return changeLine(changed, LINE_LOCAL_TEXT, repaintNow, [&] { changed->setFieldText(text, field); });
}

// --- Progress ---

int CLocalPanel::setProgressMode(bool on) {
    DisplayLock lock;
    if (m_localLines.empty())
        return 0;
    if (!on)
        m_progress.stop();
    else if (!m_progress.isRunning())
        startBlocks();
    return 1;
}

void CLocalPanel::startBlocks() {
    const auto show = [this](const ProgressBlocks& blocks) {
        m_localLines[0]->setDotRange(blocks.first(), blocks.last());
        m_localLines[0]->repaint();
    };
    m_localLines[0]->setLineMode(LINE_PROGRESS_DOTS);
    show(ProgressBlocks());
    const int task = m_progress.start("tProgressBlocks", PROGRESS_PRIORITY, [show](const AnimationTask::Run& run) {
        for (ProgressBlocks blocks; run.wait(1010ms);) {
            blocks.step();
            run.change([&] { show(blocks); });
        }
    });
    if (task < 0)
        logWarning("Failed to start ProgressTaskId task %i", task);
}
