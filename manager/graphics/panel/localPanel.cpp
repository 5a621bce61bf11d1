#include "manager/graphics/panel/localPanel.h"

#include "manager/graphics/panel/logo.h"
#include "platform/taskLib.h"

namespace {

constexpr int LABEL_LINE = 27;
constexpr int BLOCKS_LINE = 31;
constexpr int FIELDS_LINE = 175;
constexpr int LABEL_LINES = 2;  // those that take a whole label
constexpr int PROGRESS_PRIORITY = 140;

// The blocks on display: one more at a time from the first, then one fewer until none is left.
class Blocks {
public:
    static constexpr int LAST = 19;

    void step() {
        if (m_last < LAST && m_first == 0) {
            ++m_last;
        } else if (m_last >= m_first) {
            ++m_first;
        } else {
            m_first = m_last = 0;
        }
    }
    int first() const { return m_first; }
    int last() const { return m_last; }

private:
    int m_first = 0;
    int m_last = 0;
};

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
        name = "res://5311/common/background/bkg_5311White.jpg";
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
    // The logo stands on a rule, with the lines below.
    constexpr int GAP = 4;
    const int ruleTop = m_layout.localLine[0].top - 2;
    m_surface->DrawImage(logo, (width() - logoWidth) / 2, ruleTop - GAP - logoHeight);
    const auto [left, right] = m_layout.localMargins;
    m_surface->DrawLine(left, ruleTop, width() - 1 - right, ruleTop, COLOUR_BLACK);
}

// --- Text entry: the edit line takes the place of a local line ---

int CLocalPanel::setEditMode(int type, int lineIndex, int, int softKeySet) {
    constexpr int LOCAL_EDIT_LINE = 5;
    DisplayLock lock;
    if (CLocalLine* covered = line(m_nEditLine)) {
        covered->start();
        covered->setVisible(true);
    }
    m_nEditLine = type > EDIT_OFF ? lineIndex : -1;
    if (CLocalLine* covered = line(m_nEditLine))
        covered->setVisible(false);
    return CPanel::setEditMode(type, lineIndex, LOCAL_EDIT_LINE, softKeySet);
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

CLocalLine* CLocalPanel::labelLine(int index) const {
    return index < LABEL_LINES ? line(index) : nullptr;
}

int CLocalPanel::setLineLabel(int index, const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    if (m_progress.isRunning())
        return -1;
    CLocalLine* changed = labelLine(index);
    if (!changed || !text)
        return 0;
    changed->setLineMode(LABEL_LINE);
    changed->setFieldText(text, 0);
    if (repaintNow)
        changed->repaint();
    return 1;
}

int CLocalPanel::setLineLabelIndexed(int index, int textId, bool repaintNow) {
    DisplayLock lock;
    if (m_progress.isRunning())
        return -1;
    CLocalLine* changed = labelLine(index);
    if (!changed)
        return 0;
    changed->setLineMode(LABEL_LINE);
    changed->setFieldMLS(textId, 0);
    if (repaintNow)
        changed->repaint();
    return 1;
}

int CLocalPanel::setLineLabelField(int index, int field, const UNICODE_CHAR* text, bool repaintNow) {
    DisplayLock lock;
    if (m_progress.isRunning())
        return -1;
    CLocalLine* changed = line(index);
    if (!changed || !text)
        return 0;
    changed->setLineMode(FIELDS_LINE);
    changed->setFieldText(text, field);
    if (repaintNow)
        changed->repaint();
    return 1;
}

// --- Progress ---

int CLocalPanel::setProgressMode(bool on) {
    DisplayLock lock;
    if (m_localLines.empty())
        return 0;
    if (!on) {
        m_progress.stop();
    } else if (!m_progress.isRunning()) {
        m_localLines[0]->setLineMode(BLOCKS_LINE);
        m_progress.start("tProgressBlocks", PROGRESS_PRIORITY, [this](const AnimationTask::Run& run) {
            Blocks blocks;
            do {
                run.change([&] {
                    m_localLines[0]->setDotRange(blocks.first(), blocks.last());
                    m_localLines[0]->repaint();
                });
                blocks.step();
            } while (run.wait(sysClkRateGet() + 1));
        });
    }
    return 1;
}
