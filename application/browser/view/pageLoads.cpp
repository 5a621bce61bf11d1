// Navigation between pages and between cards.
#include "application/browser/browserQueries.h"
#include "application/browser/view/browserView.h"
#include "application/browser/view/ownPages.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"

// --- Loads ---

std::string WBView::homeUrl() const {
    return m_menuUrl.empty() ? setting<eDATA_WMLHOME>() : m_menuUrl;
}

void WBView::openHome() {
    if (const std::string url = homeUrl(); !url.empty())
        load({.url = url}, Move::add);
}

void WBView::openMenuLink(const std::string& url) {
    m_isHandlingKey = true;
    m_menuUrl = url;
    if (url != m_history.current() || !m_history.isCurrentUserInitiated() || m_isErrorPage)
        load({.url = url}, Move::add);
}

void WBView::reload(NamedValues variables) {
    const std::string url = m_history.current();
    if (url.empty())
        return openHome();
    load({.url = url}, Move::none, std::move(variables));
}

void WBView::load(PageRequest request, Move move, NamedValues variables) {
    m_pushes.onLoadInterrupted();
    endGame();
    m_cardTimer.cancel();
    m_editor.close();
    const std::string url = request.url;
    const bool isPost = request.isPost;
    request.actsForUser = isUserInitiated();
    m_load = {.number = m_loader.start(std::move(request)),
              .move = move,
              .url = url,
              .variables = std::move(variables),
              .isPost = isPost,
              .isUserInitiated = isUserInitiated(),
              .isByKey = m_isHandlingKey};
    m_display.showTitleAndKeys(m_page, situation());
    updateDialPad();
    continuePushes();
}

void WBView::abortLoad() {
    m_loader.cancel();
    m_load.reset();
    m_queuedKeys.clear();
    continuePushes();
}

void WBView::finishLoad(const PageOutcome& outcome) {
    using Result = PageOutcome::Result;
    if (outcome.number == m_idlePageLoad)
        return showIdlePage(outcome);
    if (!m_load || m_load->number != outcome.number) {
        if (m_pushes.handle(outcome))
            m_pushes.fetchNext(m_loader);
        return;
    }
    const Load load = *std::exchange(m_load, std::nullopt);
    if (outcome.game)
        m_requestedGame = outcome.game;
    const bool timerRetries = outcome.result != Result::page && !load.isByKey && m_page.card().timerTenths;
    const bool staysOnPage = outcome.result == Result::stopped || timerRetries ||
                             (outcome.result == Result::loginCancelled && !m_history.isEmpty());
    if (staysOnPage) {
        m_queuedKeys.clear();
        showPage();
        startTimer();
        return continuePushes();
    }
    m_isErrorPage = outcome.result != Result::page;
    m_isRetrying = m_isErrorPage && !load.isPost && outcome.result != Result::loginCancelled;
    const auto page = m_isErrorPage ? errorPage(load.url, outcome) : outcome.page;
    updateHistory(load.move, page->url, load.isUserInitiated);
    m_page = PageState(page, load.variables);
    openCard(cardIdOf(page->url), load.move);
    if (outcome.result == Result::noWml && m_requestedGame)
        startGame();
    continuePushes();
    if (m_queuedKeys.empty() || m_load)  // if a load is running, the page has already led to another one
        return;
    const int key = m_queuedKeys.front();
    m_queuedKeys.pop_front();
    handleKey(key);
}

void WBView::updateHistory(Move move, const std::string& url, bool isUserInitiated) {
    if (move == Move::back)
        m_history.goBack();
    else if (move == Move::forward)
        m_history.goForward();
    if (move == Move::add)
        m_history.add(url, isUserInitiated);
    else
        m_history.replaceCurrent(url);
}

// --- Cards ---

void WBView::openCard(std::string_view id, Move move) {
    pushedPageIsShown = pushedPageIsShown && !m_history.isCurrentUserInitiated();
    m_editor.close();
    m_page.open(id);
    if (m_page.card().startsNewContext)
        m_history.keepCurrentOnly();
    showPage();
    startTimer();
    selectFirstField();
    if (m_display.isOpen())
        enterCard(move);
    else
        m_pendingMove = move;
}

void WBView::enterCard(Move move) {
    // A reloaded page must not reload itself again.
    const WBTaskPointer& entered = m_page.card().events[static_cast<int>(CardEvent::enteredForward)];
    if (move == Move::back)
        runEvent(CardEvent::enteredBackward);
    else if (move != Move::none || !entered || !std::holds_alternative<WBRefresh>(*entered))
        runEvent(CardEvent::enteredForward);
}

void WBView::selectFirstField() {
    for (const CardRow& row : m_display.layout().rows) {
        const Input* input = std::get_if<Input>(&m_page.card().lines[row.content].content);
        if (input && input->isAutoselected)
            return moveFocus(row.text.line);
    }
}

void WBView::startTimer() {
    constexpr auto RETRY_INTERVAL = 30s;
    if (m_isRetrying && m_display.isOpen() && !m_load)
        m_cardTimer.start(RETRY_INTERVAL, TASK_WBMONITOR, CARD_TIMER_EXPIRED);
    else if (const auto tenths = m_page.card().timerTenths; tenths && m_display.isOpen() && !m_load)
        m_cardTimer.start(*tenths * 100ms, TASK_WBMONITOR, CARD_TIMER_EXPIRED);
}

void WBView::onTimer() {
    m_consecutiveEvents = 0;
    if (m_isRetrying)
        return reload();
    runEvent(CardEvent::timer);
}

// Limits the number of consecutive events, since two cards can lead to each other indefinitely.
void WBView::runEvent(CardEvent event) {
    constexpr int MAX_CONSECUTIVE_EVENTS = 10;
    const WBTaskPointer task = m_page.card().events[static_cast<int>(event)];
    if (!task || m_isErrorPage || ++m_consecutiveEvents > MAX_CONSECUTIVE_EVENTS)
        return;
    m_isHandlingKey = false;
    const WBGo* go = std::get_if<WBGo>(&*task);
    const bool leadsNowhere = go && !go->alwaysReloads &&
                              url_simplify(resolved(m_page.expand(go->href))) == url_simplify(m_history.current());
    if (!leadsNowhere)
        run(*task);
}

// --- The game ---

// The small display has no room for the game.
void WBView::startGame() {
    if (!m_display.isOpen() || ordinaryLayout().kind == DisplayLayout::small)
        return;
    m_cardTimer.cancel();
    m_game.emplace(m_display.panel(), *std::exchange(m_requestedGame, std::nullopt), m_bestScore);
    requestTextMode(UIAPP_WEB, true);
}

void WBView::stepGame() {
    if (m_game)
        m_game->step();
}

void WBView::endGame() {
    if (!m_game)
        return;
    m_bestScore = m_game->bestScore();
    m_game.reset();
    requestTextMode(UIAPP_WEB, false);
}

void WBView::playKey(int key) {
    if (key != KEY_Pound)
        return m_game->handle(key);
    endGame();
    showPage();
    openHome();
}

// --- Log-off ---

void WBView::onLogOff() {
    m_pushes.dropAll();
    m_grantedPage.reset();
    m_deferredPage.reset();
    abortLoad();
    endGame();
    m_cardTimer.cancel();
    m_idlePageTimer.cancel();
    m_editor.close();
    m_history.clear();
    m_menuUrl.clear();
    m_pendingUrl.clear();
    m_isErrorPage = m_isRetrying = false;
    m_page = PageState(blankPage(), {});
    showPage();
}
