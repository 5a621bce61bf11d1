/*
 * Keeps the panels by screen, view and panel id, creates them on demand, and swaps the one on the
 * display. Changing the current panel or the front screen only notes the screen in a variable of
 * the calling task. When that task releases its outermost WindowLock, the destructor picks the
 * panel, gives up the display lock and calls show(), which first lets a list fetch its lines and
 * then swaps the panels under a new lock. The top line, screen saver and display test are created
 * when first needed and stacked above the panels by z-value.
 */
#include "manager/graphics/screen/viewManager.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/application.h"
#include "core/process/fileStore.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/contactSearchMode.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/line/auxWidget.h"
#include "manager/graphics/line/lcdTest.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/panel/idlePanel.h"
#include "manager/graphics/panel/localPanel.h"
#include "manager/graphics/panel/screenSaver.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/graphics/panel/webPanel.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/zpxPanel.h"
#include "manager/graphics/widget/cursorTask.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr int VIEWS = 22;
constexpr int PANEL_IDS = 44;

thread_local int windowLocks = 0;   // the number of WindowLocks that this task holds
thread_local int screenToShow = 0;  // shown when this task releases its last WindowLock; 0 for none

// The z-order: a widget covers those with lower values.
enum ZValue { Z_PANEL = 0, Z_LINE_WIDGETS = 1, Z_TOP_LINE = 2, Z_COVER = 5 };

// The style of a panel of the phone application. Its lists of calls and features may have two columns, and the panels
// of agents have an information line.
ScreenStyle phoneStyle(int panelId) {
    enum { CALLS_IN_COLUMNS = 3, FEATURES_IN_COLUMNS = 4, AGENT_CALLS = 8, AGENT_IN_COLUMNS = 9, AGENT_DIALING = 12 };
    switch (panelId) {
        case CALLS_IN_COLUMNS:
        case FEATURES_IN_COLUMNS:
            return ScreenStyle::twoColumns;
        case AGENT_CALLS:
        case AGENT_DIALING:
            return ScreenStyle::callCentre;
        case AGENT_IN_COLUMNS:
            return ScreenStyle::callCentreTwoColumns;
        default:
            return ScreenStyle::ordinary;
    }
}

// The panel type takes precedence over the address. The panel ids of phoneStyle() count only in
// view 0 of the phone application: panel 8 is callCentre there, but ordinary in view 1 or on
// another screen.
ScreenStyle styleOf(int screenId, int view, int panelId, int panelType) {
    if (panelType == PANEL_SCROLL_ZPX)
        return ScreenStyle::smallOffice;
    if (panelType == PANEL_SCROLL_8LINES_ZPX)
        return ScreenStyle::eightLines;
    return screenId == TASK_PHONE && view == 0 ? phoneStyle(panelId) : ScreenStyle::ordinary;
}

WidgetPointer<CPanel> constructPanel(int view, int panelId, int panelType, int capacity, const DisplayLayout& layout) {
    switch (panelType) {
        case PANEL_LOCAL:
            return makeWidget<CLocalPanel>(view, panelId, layout);
        case PANEL_WEB:
            return makeWidget<CWebPanel>(view, panelId, layout);
        case PANEL_IDLE:
            return makeWidget<CIdlePanel>(view, panelId, layout);
        case PANEL_SCROLL_ZPX:
            return makeWidget<CScrollPanel_ZPX>(view, panelId, capacity, layout);
        case PANEL_SCROLL_8LINES_ZPX:
            return makeWidget<CScrollPanel_8Lines_ZPX>(view, panelId, capacity, layout);
        default:
            return makeWidget<CScrollPanel>(view, panelId, capacity, layout);
    }
}

// Returns false if another application has taken the focus by now. In that case, the application is notified again when
// the focus returns to it.
bool mayComeToFront(int screenId) {
    // While the user interface itself owns the focus, every screen may come forward; otherwise
    // only the screen of the owner's task may.
    const int owner = displayState.focusApplication;
    return owner == UIAPP_UIMANAGER || taskOfApplication(owner) == screenId;
}

// Returns whether the numbers are in range, and logs a warning if not.
bool isAddress(int screenId, int view = 0, int panelId = 0) {
    // Screen 0 is refused because m_frontScreen and screenToShow use 0 for "none". A caller that
    // has only a screen id relies on the defaults, which are in range.
    if (screenId >= 1 && screenId < TASK_NUMBERS && view >= 0 && view < VIEWS && panelId >= 0 && panelId < PANEL_IDS)
        return true;
    logWarning("There is no panel %d of view %d of screen %d", panelId, view, screenId);
    return false;
}

// The second callback of the cursor listener. The contact search takes its characters from a
// queue, so it learns there that the last one is final.
void notifyContactSearch() {
    if (contactSearchMode.isOn)
        sendToQueue(contactSearchMode.characterQueue, CHARACTER_COMMITTED);
}

void addToDisplay(CWidget& widget, ZValue z) {
    widget.setZValue(z);
    CQTSurface::getInstance()->AddItem(&widget);
}

}  // namespace

CViewManager* CViewManager::getInstance() {
    // C++ initializes a local static exactly once, even if several tasks make the first call
    // together.
    static NeverDestroyed<CViewManager> manager;
    return &*manager;
}

void CViewManager::createPermanentWidgets() {
    CursorTask::getInstance()->setListener(
        {[this](const CWidget* owner) { commitCharacter(owner); }, notifyContactSearch});
    createLineWidgets();
    getTopLine();
    // The panel must exist before the next call, which only looks panels up and creates none.
    // Becoming current does not bring the browser to the front; that takes showScreen().
    getOrCreatePanel(TASK_WBMONITOR, 0, 0, PANEL_WEB);
    setCurrentScrollPanel(TASK_WBMONITOR, 0, 0);
}

void CViewManager::reset() {
    DisplayLock lock;
    // This pointer does not own its panel, so it must go together with m_screens. Otherwise the
    // next show() would call stop() on a deleted panel.
    m_shownPanel = nullptr;
    m_frontScreen = 0;
    m_screens.clear();
    m_topLine = nullptr;
    m_lineWidgets = nullptr;
    m_lcdTest = nullptr;
    m_screenSaver = nullptr;
    m_imageBuffers.clear();
}

// --- Panels ---

CScrollPanel* CViewManager::getPanel(int screenId, int view, int panelId) {
    return getPanelWithLines(screenId, view, panelId, AUTOMATIC);
}

CScrollPanel* CViewManager::getPanelWithLines(int screenId, int view, int panelId, int capacity) {
    return dynamic_cast<CScrollPanel*>(getOrCreatePanel(screenId, view, panelId, PANEL_SCROLL, capacity));
}

CPanel* CViewManager::getOrCreatePanel(int screenId, int view, int panelId, int panelType, int capacity) {
    if (!isAddress(screenId, view, panelId))
        return nullptr;
    // Lookup and creation happen under one lock, so that two tasks asking for the same address get
    // the same panel. An existing panel is returned unchanged, even if panelType or capacity
    // differ from those it was created with.
    DisplayLock lock;
    CPanel* existing = findPanel(screenId, {view, panelId});
    return existing ? existing : makePanel(screenId, {view, panelId}, panelType, capacity);
}

CPanel* CViewManager::makePanel(int screenId, Address address, int panelType, int capacity) {
    const DisplayLayout& layout =
        displayLayout(eModelType, styleOf(screenId, address.view, address.panelId, panelType));
    WidgetPointer<CPanel> panel = constructPanel(address.view, address.panelId, panelType, capacity, layout);
    panel->setScreenId(screenId);
    if (panelType == PANEL_LOCAL)
        panel->build();
    // Hidden before it joins the display: all panels share one z-value, so a new one could
    // otherwise appear over the shown one. show() makes it visible when its turn comes.
    panel->setVisible(false);
    addToDisplay(*panel, Z_PANEL);
    // The assignment yields the element in the map, so get() reads the stored pointer and not the
    // local one, which is empty after the move. The first panel of a screen also creates its
    // Screen entry, still without a current view.
    return (m_screens[screenId].panels[address] = std::move(panel)).get();
}

// Uses find() instead of operator[], so that asking for an unknown panel does not leave empty
// entries in the maps.
CPanel* CViewManager::findPanel(int screenId, Address address) {
    const auto screen = m_screens.find(screenId);
    if (screen == m_screens.end())
        return nullptr;
    const auto panel = screen->second.panels.find(address);
    return panel == screen->second.panels.end() ? nullptr : panel->second.get();
}

// --- What is shown ---

CPanel* CViewManager::currentPanelOf(int screenId) {
    const auto screen = m_screens.find(screenId);
    // currentView is -1 until makeCurrent() has run, so a screen can have panels and still no
    // current one. After that, the current view has an entry in currentPanelId, because
    // makeCurrent() sets both.
    if (screen == m_screens.end() || screen->second.currentView < 0)
        return nullptr;
    const int view = screen->second.currentView;
    return findPanel(screenId, {view, screen->second.currentPanelId[view]});
}

// Also discards what the user has typed in the previous panel.
void CViewManager::makeCurrent(int screenId, Address address) {
    // Must come before the assignments below, after which currentPanelOf() would return the new
    // panel. Choosing the same panel again keeps the typed text.
    auto* previous = dynamic_cast<CScrollPanel*>(currentPanelOf(screenId));
    if (previous && previous != findPanel(screenId, address))
        previous->discardEditedLine();
    m_screens[screenId].currentView = address.view;
    m_screens[screenId].currentPanelId[address.view] = address.panelId;
    // Works only under a WindowLock, which both callers hold.
    WindowLock::showAfterwards(screenId);
}

CPanel* CViewManager::setCurrentScrollPanel(int screenId, int view, int panelId, int) {
    if (!isAddress(screenId, view, panelId))
        return nullptr;
    WindowLock lock;
    CPanel* panel = findPanel(screenId, {view, panelId});
    if (panel)
        makeCurrent(screenId, {view, panelId});
    return panel;
}

CPanel* CViewManager::showScreen(int screenId) {
    if (!isAddress(screenId))
        return nullptr;
    WindowLock lock;
    CPanel* panel = currentPanelOf(screenId);
    if (panel && mayComeToFront(screenId)) {
        // Must be set before the next call, because showAfterwards() ignores every screen but the
        // front one.
        m_frontScreen = screenId;
        WindowLock::showAfterwards(screenId);
    }
    return panel;
}

// The display lock is taken at once, in the initializer. It sits in an optional so that the
// destructor can release it before its own end, ahead of show().
WindowLock::WindowLock() : m_lock(std::in_place) {
    ++windowLocks;
}

void WindowLock::showAfterwards(int screenId) {
    if (windowLocks > 0 && screenId == CViewManager::getInstance()->m_frontScreen)
        screenToShow = screenId;
}

WindowLock::~WindowLock() {
    CViewManager& manager = *CViewManager::getInstance();
    // Only the outermost lock shows a panel. With two nested locks, the inner one counts from 2 to
    // 1 and stops at the comparison, so screenToShow stays set for the outer one, which counts to
    // 0 and clears it. If nothing was requested and no screen is in front, 0 equals 0, but then
    // currentPanelOf(0) finds no panel.
    const bool shows = --windowLocks == 0 && std::exchange(screenToShow, 0) == manager.m_frontScreen;
    CPanel* panel = shows ? manager.currentPanelOf(manager.m_frontScreen) : nullptr;
    // The pointer stays usable without the lock, since panels are deleted by reset() only.
    m_lock.reset();
    if (panel)
        manager.show(*panel);
}

// Requests the lines of the new panel before it replaces the old one.
void CViewManager::show(CPanel& panel) {
    if (auto* list = dynamic_cast<CScrollPanel*>(&panel))
        list->prepareToShow();

    DisplayLock lock;
    if (&panel != currentPanelOf(m_frontScreen))
        return;  // another task has changed it in the meantime
    // A panel that is already on the display is not stopped and started again, only repainted.
    if (&panel != m_shownPanel) {
        if (m_shownPanel) {
            m_shownPanel->stop();
            m_shownPanel->setVisible(false);
        }
        m_shownPanel = &panel;
        panel.start();
    }
    // Under an active screen saver, the new panel is started and recorded but stays hidden.
    // showScreenSaver(false) then reveals it through m_shownPanel.
    panel.setVisible(!m_screenSaver || !m_screenSaver->isActive());
    panel.repaint();
}

CPanel* CViewManager::getCurrentPanel() {
    CPanel* panel = nullptr;
    {
        // The inner block ends the lock before the warning is logged.
        DisplayLock lock;
        panel = currentPanelOf(m_frontScreen);
    }
    if (!panel)
        logWarning("ERROR CViewManager::getCurrentPanel reeturns NULL");
    return panel;
}

CPanel* CViewManager::getCurrentPanel(int screenId) {
    DisplayLock lock;
    return currentPanelOf(screenId);
}

void CViewManager::showTitleTimer(const UNICODE_CHAR* text) {
    DisplayLock lock;
    if (!text && !titleTimer())
        return;
    setTitleTimer(text);
    // Only the panel on the display needs repainting now. Any other is repainted by show() when it
    // appears.
    if (m_shownPanel)
        m_shownPanel->getTitleLine()->repaint();
}

CPanel* CViewManager::getViewPanel(int view) {
    DisplayLock lock;
    const auto screen = m_screens.find(m_frontScreen);
    // Without the contains() test, operator[] below would insert panel id 0 for a view that has
    // never been current.
    if (screen == m_screens.end() || !screen->second.currentPanelId.contains(view))
        return nullptr;
    return findPanel(m_frontScreen, {view, screen->second.currentPanelId[view]});
}

CPanel* CViewManager::selectPreviousPanel() {
    return selectNeighbour(-1);
}

CPanel* CViewManager::selectNextPanel() {
    return selectNeighbour(1);
}

CPanel* CViewManager::selectNeighbour(int direction) {
    WindowLock lock;
    if (!currentPanelOf(m_frontScreen))
        return nullptr;
    Screen& screen = m_screens[m_frontScreen];
    Address next = {screen.currentView, screen.currentPanelId[screen.currentView]};
    // Tries the ids one by one, within the same view, until a panel exists. With panels 0, 5 and
    // 43, going back from 0 gives (0 - 1 + 44) % 44 = 43, and going on from 43 gives 44 % 44 = 0.
    // PANEL_IDS is added because % of a negative number would be negative. The loop ends at the
    // current panel at the latest, which is known to exist.
    do {
        next.panelId = (next.panelId + direction + PANEL_IDS) % PANEL_IDS;
    } while (!screen.panels.contains(next));
    makeCurrent(m_frontScreen, next);
    return currentPanelOf(m_frontScreen);
}

// --- Widgets beside the panels ---

CTopLine* CViewManager::getTopLine() {
    DisplayLock lock;
    if (!m_topLine) {
        m_topLine = makeWidget<CTopLine>(getModelLayout());
        m_topLine->start();
        addToDisplay(*m_topLine, Z_TOP_LINE);
    }
    return m_topLine.get();
}

CSymbolLine* CViewManager::getAuxWidget() {
    DisplayLock lock;
    return m_candidateStrip;
}

CSymbolLine* CViewManager::createAuxWidget(bool show) {
    constexpr int KEYS_OF_REMOTE_APPLICATION = 13;
    DisplayLock lock;
    m_candidateStrip = CSymbolLine::getInstance();
    // In this case the strip is started like any other but stays invisible.
    const bool hidden = eModelType == MODELTYPE5311 && isZpxMode && displayState.keyMode == KEYS_OF_REMOTE_APPLICATION;
    if (show)
        m_candidateStrip->start();
    else
        m_candidateStrip->stop();
    m_candidateStrip->setVisible(show && !hidden);
    return m_candidateStrip;
}

CAuxWidget* CViewManager::createLineWidgets() {
    DisplayLock lock;
    const DisplayLayout& layout = getModelLayout();
    // On smaller displays the pointer stays empty and is what the caller gets. On large ones,
    // later calls return the row made by the first.
    if (!m_lineWidgets && layout.isLarge()) {
        m_lineWidgets = makeWidget<CAuxWidget>(layout);
        m_lineWidgets->build();
        addToDisplay(*m_lineWidgets, Z_LINE_WIDGETS);
    }
    return m_lineWidgets.get();
}

int CViewManager::showLcdTest(bool show) {
    DisplayLock lock;
    // Hiding a test that was never shown creates nothing.
    if (show && !m_lcdTest) {
        m_lcdTest = makeWidget<CLcdTest>(getModelLayout());
        m_lcdTest->build();
        addToDisplay(*m_lcdTest, Z_COVER);
    }
    if (m_lcdTest)
        m_lcdTest->setVisible(show);
    return 1;
}

int CViewManager::showScreenSaver(bool show) {
    DisplayLock lock;
    // Ending a screen saver that has never run must not touch the visibility of the panel and the
    // top line.
    if (!m_screenSaver && !show)
        return 1;
    if (!m_screenSaver) {
        m_screenSaver = makeWidget<CScreenSaver>(getModelLayout());
        m_screenSaver->build();
        addToDisplay(*m_screenSaver, Z_COVER);
    }
    setPanelAndTopLineVisible(!show);
    m_screenSaver->setVisible(show);
    if (show)
        m_screenSaver->start();
    else
        m_screenSaver->stop();
    return 1;
}

void CViewManager::setPanelAndTopLineVisible(bool visible) {
    if (m_shownPanel)
        m_shownPanel->setVisible(visible);
    if (m_topLine)
        m_topLine->setVisible(visible);
}

std::string CViewManager::findScreenSaverPicture() {
    const std::string name = setting<eDATA_SCREENSAVER>();
    CUsbPictures* usbPictures = CUsbPictures::getInstance();
    // Pictures from USB take precedence. Otherwise the setting names the picture, and an empty
    // name gives the empty path.
    if (usbPictures->isOn())
        return usbPictures->getPicturePath(name);
    usbPictures->clearFromUsb();
    return name.empty() ? std::string() : jpeggetFilePath(name);
}

// --- Layout ---

const DisplayLayout& CViewManager::getCurrentLayout() const {
    return getModelLayout();
}

const DisplayLayout& CViewManager::getModelLayout() const {
    return ordinaryLayout();
}

// Called when no further tap has followed in time, so that the character is final.
void CViewManager::commitCharacter(const CWidget* cursorOwner) {
    // The cursor may belong to a widget outside the shown panel, for example after the panel was
    // swapped. Its character is then not committed here, and only a line is printed.
    if (m_shownPanel && m_shownPanel->isAncestorOf(cursorOwner))
        return m_shownPanel->charCommit();  // also hides the candidates
    printLine(
        "CursorTask::handleCursor() : current panel doesn't contain current widget. curr_panel=%p, m_currWidgetPtr "
        "=%p",
        static_cast<const void*>(m_shownPanel), static_cast<const void*>(cursorOwner));
}
