// How the browser comes from page to page and from card to card.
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
    return m_urlOfMenu.empty() ? setting<eDATA_WMLHOME>() : m_urlOfMenu;
}

void WBView::openHome() {
    if (const std::string url = homeUrl(); !url.empty())
        load({.url = url}, Move::add);
}

void WBView::openMenuLink(const std::string& url) {
    m_isKeyAtWork = true;
    m_urlOfMenu = url;
    if (url != m_history.current() || !m_history.isCurrentWanted() || m_isErrorPage)
        load({.url = url}, Move::add);
}

void WBView::reload(NamedValues variables) {
    const std::string url = m_history.current();
    if (url.empty())
        return openHome();
    load({.url = url}, Move::none, std::move(variables));
}

void WBView::load(PageRequest request, Move move, NamedValues variables) {
    m_pushes.interrupt();
    endGame();
    m_cardTimer.cancel();
    m_editor.close();
    const std::string url = request.url;
    const bool isPost = request.isPost;
    request.isWanted = isWanted();
    m_load = {.number = m_loader.start(std::move(request)),
              .move = move,
              .url = url,
              .variables = std::move(variables),
              .isPost = isPost,
              .isWanted = isWanted(),
              .isByKey = m_isKeyAtWork};
    m_display.showAround(m_page, situation());
    shareDialPad();
    showPushedPage();
}

void WBView::giveUpLoad() {
    m_loader.cancel();
    m_load.reset();
    m_keysAhead.clear();
    showPushedPage();
}

void WBView::finishLoad(const PageOutcome& outcome) {
    using End = PageOutcome::End;
    if (outcome.number == m_idlePage)
        return showIdlePage(outcome);
    if (!m_load || m_load->number != outcome.number) {
        if (m_pushes.take(outcome))
            m_pushes.fetchNext(m_loader);
        return;
    }
    const Load load = *std::exchange(m_load, std::nullopt);
    if (outcome.game)
        m_requestedGame = outcome.game;
    const bool timerAsksAgain = outcome.end != End::page && !load.isByKey && m_page.card().timerTenths;
    const bool staysHere =
        outcome.end == End::stopped || timerAsksAgain || (outcome.end == End::loginCancelled && !m_history.isEmpty());
    if (staysHere) {
        m_keysAhead.clear();
        showPage();
        startTimer();
        return showPushedPage();
    }
    m_isErrorPage = outcome.end != End::page;
    m_asksAgain = m_isErrorPage && !load.isPost && outcome.end != End::loginCancelled;
    const auto page = m_isErrorPage ? errorPage(load.url, outcome) : outcome.page;
    commit(load.move, page->url, load.isWanted);
    m_page = PageState(page, load.variables);
    openCard(cardIdOf(page->url), load.move);
    if (outcome.end == End::noWml && m_requestedGame)
        playGame();
    showPushedPage();
    if (m_keysAhead.empty() || m_load)  // the page has led on to another
        return;
    const int key = m_keysAhead.front();
    m_keysAhead.pop_front();
    takeKey(key);
}

void WBView::commit(Move move, const std::string& url, bool isWanted) {
    if (move == Move::back)
        m_history.goBack();
    else if (move == Move::forward)
        m_history.goForward();
    if (move == Move::add)
        m_history.add(url, isWanted);
    else
        m_history.replaceCurrent(url);
}

// --- Cards ---

void WBView::openCard(std::string_view id, Move move) {
    m_editor.close();
    m_page.open(id);
    if (m_page.card().beginsAnew)
        m_history.keepCurrentOnly();
    showPage();
    startTimer();
    selectFirstField();
    if (m_display.isOpen())
        enterCard(move);
    else
        m_unseen = move;
}

void WBView::enterCard(Move move) {
    // A page that was only read again must not read itself again.
    const WBTaskPointer& entered = m_page.card().events[static_cast<int>(CardEvent::enteredForward)];
    if (move == Move::back)
        runEvent(CardEvent::enteredBackward);
    else if (move != Move::none || !entered || !std::holds_alternative<WBRefresh>(*entered))
        runEvent(CardEvent::enteredForward);
}

void WBView::selectFirstField() {
    for (const CardRow& row : m_display.layout().rows) {
        const Input* input = std::get_if<Input>(&m_page.card().lines[row.content].content);
        if (input && input->isSelectedFirst)
            return moveFocus(row.text.line);
    }
}

void WBView::startTimer() {
    constexpr auto BETWEEN_LOOKS = 30s;
    if (m_asksAgain && m_display.isOpen() && !m_load)
        m_cardTimer.start(BETWEEN_LOOKS, TASK_WBMONITOR, CARD_TIMER_OVER);
    else if (const auto tenths = m_page.card().timerTenths; tenths && m_display.isOpen() && !m_load)
        m_cardTimer.start(*tenths * 100ms, TASK_WBMONITOR, CARD_TIMER_OVER);
}

void WBView::takeTimer() {
    m_eventsInARow = 0;
    if (m_asksAgain)
        return reload();
    runEvent(CardEvent::timer);
}

// Cards that lead to one another would do so for ever.
void WBView::runEvent(CardEvent event) {
    constexpr int MOST_IN_A_ROW = 10;
    const WBTaskPointer task = m_page.card().events[static_cast<int>(event)];
    if (!task || m_isErrorPage || ++m_eventsInARow > MOST_IN_A_ROW)
        return;
    m_isKeyAtWork = false;
    const WBGo* go = std::get_if<WBGo>(&*task);
    const bool leadsNowhere =
        go && !go->loadsAnew && url_simplify(resolved(m_page.expand(go->href))) == url_simplify(m_history.current());
    if (!leadsNowhere)
        run(*task);
}

// --- The game ---

// Its board has no room on the small display.
void WBView::playGame() {
    if (!m_display.isOpen() || ordinaryLayout().kind == DisplayLayout::small)
        return;
    m_cardTimer.cancel();
    m_game.emplace(m_display.panel(), *std::exchange(m_requestedGame, std::nullopt), m_bestScore);
    requestTextMode(UIAPP_WEB, true);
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
        return m_game->take(key);
    endGame();
    showPage();
    openHome();
}

// --- Interruptions ---

void WBView::takeLogOff() {
    m_pushes.dropAll();
    m_granted.reset();
    m_putOff.reset();
    giveUpLoad();
    endGame();
    m_cardTimer.cancel();
    m_idlePageTimer.cancel();
    m_editor.close();
    m_history.clear();
    m_urlOfMenu.clear();
    m_urlForLater.clear();
    m_isErrorPage = m_asksAgain = false;
    m_page = PageState(blankPage(), {});
    showPage();
}
