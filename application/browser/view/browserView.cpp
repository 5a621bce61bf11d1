// The browser as an application: focus, display and text mode.
#include "application/browser/view/browserView.h"

#include "application/browser/browserQueries.h"
#include "application/browser/view/ownPages.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "core/messages/applicationIds.h"
#include "core/messages/to/browser.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/graphics/screen/viewManager.h"

WBView::WBView() : m_page(blankPage(), {}) {}

void WBView::init() {
    m_loader.init();
    CIdleTimer::getInstance()->setTimeout(getTaskMsgQId(TASK_WBMONITOR), eDATA_WMLIDLETIME);
}

bool WBView::handle(const TaskMessage& message) {
    m_isHandlingKey = false;
    if (const auto key = message.get(message.is(KEY_STROKE) ? KEY_STROKE : KEY_PRESSED))
        handleKey(key->keyCode);
    else if (const auto outcome = message.get(PAGE_FETCHED))
        finishLoad(*outcome);
    else if (message.is(CARD_TIMER_EXPIRED))
        onTimer();
    else if (message.is(IDLE_TIMEOUT) || message.is(IDLE_PAGE_IS_DUE))
        fetchIdlePage();
    else if (const auto url = message.get(OPEN_URL))
        openMenuLink(*url);
    else if (message.is(SNAKE_STEP))
        stepGame();
    else
        return handlePushMessage(message) || handleUiMessage(message);
    return true;
}

bool WBView::handleUiMessage(const TaskMessage& message) {
    if (const auto focus = message.get(FOCUS_SET)) {
        onFocusChanged(*focus);
    } else if (message.is(TEXT_MODE_WITHDRAWN)) {
        m_editor.setPaused(true);
        m_hasDialPad = false;
        acknowledgeTextMode();
    } else if (message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK)) {
        onHookChanged(message.is(WENT_OFF_HOOK));
    } else if (message.is(USER_LOGGED_OFF)) {
        onLogOff();
    } else {
        return message.is(KEY_RELEASED) || message.is(TOUCH_PRESSED) || message.is(TOUCH_RELEASED) ||
               message.is(TEXT_MODE_REPLY);
    }
    return true;
}

// --- The display ---

// When the browser loses the focus, the text that the user is entering is kept. A load is cancelled, since nobody waits
// for it.
void WBView::onFocusChanged(const FocusSetMsg& focus) {
    if (focus.gained) {
        m_isOffHook = audioIsOffHook();
        m_display.open(dynamic_cast<CWebPanel*>(CViewManager::getInstance()->showScreen(TASK_WBMONITOR)));
        m_consecutiveEvents = 0;
        const std::string url = std::exchange(m_pendingUrl, "");
        const auto pendingMove = std::exchange(m_pendingMove, std::nullopt);
        if (!url.empty())
            load({.url = url}, Move::add);
        else if ((m_history.isEmpty() || m_isRetrying) && !m_load)
            reload();
        showPage();
        startTimer();
        if (pendingMove && !m_load)
            enterCard(*pendingMove);
    } else {
        if (m_load && !authScrnIsActive())  // the login prompt belongs to the load, which must continue
            abortLoad();
        if (m_game)
            m_pendingUrl = homeUrl();
        endGame();
        m_cardTimer.cancel();
        m_editor.hide();
        m_display.close();
        updateDialPad();
        pushedPageIsShown = pushedPageIsShown && focus.pending;
        continuePushes();  // a deferred page can be shown now
    }
    acknowledgeFocus(focus);
}

void WBView::showPage() {
    m_display.show(m_page, situation());
    if (!m_load)
        showEditor();
    updateDialPad();
}

PageDisplay::Situation WBView::situation() const {
    return {.isLoading = m_load.has_value(),
            .hasHome = !homeUrl().empty(),
            .hasPageKeys = !m_editor.isShown(),
            .canGoBack = m_history.canGoBack(),
            .canGoForward = m_history.canGoForward()};
}

// --- The dial pad ---

void WBView::onHookChanged(bool offHook) {
    m_isOffHook = offHook;
    m_editor.setPaused(offHook);
    if (m_game && !offHook)
        requestTextMode(UIAPP_WEB, true);
    updateDialPad();
}

void WBView::updateDialPad() {
    const Card& card = m_page.card();
    const bool isShown = m_display.isOpen() && !m_load;
    const bool hasKeys = isShown && card.hasAccessKeys && !m_editor.isOpen();
    const bool keepsDialPad = card.acceptsDialKeysOffHook && m_history.isCurrentUserInitiated();
    const bool wants = hasKeys && (keepsDialPad || !m_isOffHook);
    pageAcceptsDialKeysOffHook = isShown && keepsDialPad && (card.hasAccessKeys || m_editor.isOpen());
    if (wants != std::exchange(m_hasDialPad, wants))
        requestTextMode(UIAPP_WEB, wants);
}
