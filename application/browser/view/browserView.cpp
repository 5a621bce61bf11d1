// The browser's place among the applications: focus, display and text mode.
#include "application/browser/view/browserView.h"

#include "application/browser/browserFacts.h"
#include "application/browser/view/ownPages.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/to/browser.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/setting.h"
#include "manager/graphics/screen/viewManager.h"

WBView::WBView() : m_page(blankPage(), {}) {}

void WBView::begin() {
    m_loader.begin();
    CIdleTimer::getInstance()->setTimeout(getTaskMsgQId(TASK_WBMONITOR), eDATA_WMLIDLETIME);
}

bool WBView::take(const TaskMessage& message) {
    if (const auto key = message.get(message.is(KEY_STROKE) ? KEY_STROKE : KEY_PRESSED))
        takeKey(key->keyCode);
    else if (const auto outcome = message.get(PAGE_FETCHED))
        finishLoad(*outcome);
    else if (message.is(CARD_TIMER_OVER))
        takeTimer();
    else if (const auto url = message.get(OPEN_URL))
        openMenuLink(*url);
    else if (message.is(SNAKE_STEP))
        m_game ? m_game->step() : void();
    else
        return takeFromPush(message) || takeFromUiManager(message);
    return true;
}

bool WBView::takeFromUiManager(const TaskMessage& message) {
    if (const auto focus = message.get(FOCUS_SET)) {
        takeFocus(*focus);
    } else if (message.is(TEXT_MODE_WITHDRAWN)) {
        m_editor.pause(true);
        acknowledgeTextMode();
    } else if (message.is(WENT_OFF_HOOK) || message.is(WENT_ON_HOOK)) {
        setHook(message.is(WENT_OFF_HOOK));
    } else if (message.is(INACTIVITY_OVER)) {
        takeIdleTime();
    } else if (message.is(USER_LOGGED_OFF)) {
        takeLogOff();
    } else {
        return message.is(KEY_RELEASED) || message.is(TOUCH_PRESSED) || message.is(TOUCH_RELEASED) ||
               message.is(TEXT_MODE_REPLY);
    }
    return true;
}

// --- The display ---

// What is typed outlasts a call in front. A load does not: nobody sees it.
void WBView::takeFocus(const FocusSetMsg& focus) {
    if (focus.gained) {
        m_panel = dynamic_cast<CWebPanel*>(CViewManager::getInstance()->showScreen(TASK_WBMONITOR));
        const std::string url = std::exchange(m_urlForLater, "");
        if (!url.empty())
            load({.url = url}, Move::add);
        else if (m_history.isEmpty() && !m_load)
            openHome();
        showPage();
        startTimer();
    } else {
        if (m_load && !authScrnIsActive())  // which is in front only to go on with it
            giveUpLoad();
        endGame();
        m_cardTimer.cancel();
        m_editor.hide();
        m_panel = nullptr;
        shareDialPad();
        pushedPageIsShown = pushedPageIsShown && focus.pending;
    }
    acknowledgeFocus(focus);
}

int WBView::screenLines() const {
    return ordinaryLayout().listLineCount;
}

void WBView::showPage() {
    if (!m_panel)
        return;
    m_panel->suspendPaint();
    m_layout = layOutCard(m_page);
    drawCard(m_layout, m_page.card().colours.ground);
    drawFocus(m_layout, m_page.focusedLine, true);
    scroll();
    showCaption();
    showKeys();
    if (m_editor.isOpen() && !m_load)
        m_editor.show(*m_panel, m_page.focusedLine - m_page.firstLine);
    shareDialPad();
    m_panel->resumePaint(true);
}

void WBView::scroll() {
    if (m_panel)
        m_panel->setScrollPosition(m_page.firstLine, m_layout.lineCount);
}

void WBView::showKeys() {
    if (m_panel && !m_editor.isShown())
        m_keys.show(*m_panel, m_page, !homeUrl().empty(), m_load.has_value());
}

// What there is to say of the line that the user is on, or else what the page is called.
void WBView::showCaption(int textId) {
    if (!m_panel)
        return;
    const int howToSelect =
        ordinaryLayout().isLarge() ? PROMPT_PRESS_OK_OR_THE_LINE_BUTTON_TO_SELECT : PROMPT_USE_BUTTON_TO_SELECT;
    const auto orElse = [](const std::u16string& text, int id) {
        return text.empty() ? ScreenText(id).inCurrentLanguage() : text;
    };
    std::u16string prompt;
    const CardLine* line = focusedContent();
    if (textId != NO_TEXT_ID)
        prompt = ScreenText(textId).inCurrentLanguage();
    else if (!line || m_load)
        prompt.clear();
    else if (const auto* link = std::get_if<WBLink>(&line->content))
        prompt = orElse(link->title, howToSelect);
    else if (const auto* image = std::get_if<WBImage>(&line->content))
        prompt = image->alt;
    else if (const auto* option = std::get_if<Option>(&line->content))
        prompt = orElse(option->title, howToSelect);
    else if (const auto* group = std::get_if<OptGroup>(&line->content))
        prompt = orElse(m_page.card().selects.at(group->select).title, howToSelect);
    else if (const auto* input = std::get_if<Input>(&line->content))
        prompt = orElse(input->title, PROMPT_ENTER_TEXT_WITH_DIALPAD);
    // On most displays the prompt takes the place of the title, which must stand there before.
    m_panel->setPrompt(nullptr);
    const std::u16string card = m_page.variables.expandShown(m_page.card().title);
    m_panel->setTitle(orElse(m_page.deck().title, SK_BROWSER).c_str());
    m_panel->setSubTitle(orElse(m_load ? u"" : card, m_load ? TEXT_LOADING : TEXT_UNTITLED_PAGE).c_str(), true);
    if (!prompt.empty())
        m_panel->setPrompt(m_page.variables.expandShown(prompt).c_str(), ALIGN_LEFT, true);
}

// --- The dial pad ---

void WBView::setHook(bool offHook) {
    m_editor.pause(offHook);
    shareDialPad();
}

void WBView::shareDialPad() {
    const Card& card = m_page.card();
    const bool isShown = m_panel && !m_load && card.hasAccessKeys && !m_editor.isOpen();
    const bool selects = isShown && (card.dialPadSelects || !audioIsOffHook());
    dialPadBelongsToCard = isShown && card.dialPadSelects;
    if (selects != std::exchange(m_dialPadSelects, selects))
        requestTextMode(UIAPP_WEB, selects);
}
