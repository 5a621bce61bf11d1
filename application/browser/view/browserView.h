// The browser: the current page, the history, the page that is being loaded, and the action of each key. Runs in the
// task "tWBMonitor".
//
// It is implemented in several sources: browserView.cpp, browserKeys.cpp, pageLoads.cpp, pageTasks.cpp, idlePage.cpp
// and pushedPages.cpp.
#pragma once

#include <deque>
#include <span>

#include "application/browser/load/pageLoader.h"
#include "application/browser/pageUrl.h"
#include "application/browser/view/fieldEditor.h"
#include "application/browser/view/history.h"
#include "application/browser/view/pageDisplay.h"
#include "application/browser/view/pushedPages.h"
#include "application/browser/view/snakeGame.h"
#include "core/messages/to/application.h"
#include "core/messages/to/uiManager.h"
#include "core/timers/messageTimer.h"

// Timer messages of the browser to "tWBMonitor".
inline constexpr MessageKind<> CARD_TIMER_EXPIRED{1003};
inline constexpr MessageKind<> IDLE_PAGE_IS_DUE{1005};  // fetch the idle page again

class WBView {
public:
    WBView();

    void init();                              // call first, in the task "tWBMonitor"
    bool handle(const TaskMessage& message);  // returns false if the message is unknown

    void clearLogins() { m_loader.clearLogins(); }  // thread-safe

private:
    // Each mode has its own table of keys.
    enum class Mode { reading, editing, loading, errorPage, game };
    using KeyAction = void (WBView::*)(int key);
    struct KeyRow {
        int first;
        int last;
        KeyAction action;
    };
    static std::span<const KeyRow> keysOf(Mode mode);
    Mode mode() const;

    // How the history changes when the page has arrived.
    enum class Move { none, add, back, forward };
    struct Load {
        int number = 0;
        Move move = Move::none;
        std::string url;
        NamedValues variables;  // for the new page
        bool isPost = false;
        bool isUserInitiated = true;  // see the function isUserInitiated()
        bool isByKey = false;         // caused by a key, not by a timer or an event of the page
    };

    bool handleUiMessage(const TaskMessage& message);

    void onFocusChanged(const FocusSetMsg& focus);
    void showPage();
    PageDisplay::Situation situation() const;

    // --- Pages and cards ---
    void openMenuLink(const std::string& url);
    void openHome();
    void load(PageRequest request, Move move, NamedValues variables = {});
    void abortLoad();  // the current page stays
    void finishLoad(const PageOutcome& outcome);
    void reload(NamedValues variables = {});
    void openCard(std::string_view id, Move move);
    void selectFirstField();
    void startTimer();
    void onTimer();
    void openFromHistory(const std::string& url, Move move, NamedValues variables);
    void goBackWith(NamedValues variables);
    void updateHistory(Move move, const std::string& url, bool isUserInitiated = true);
    void enterCard(Move move);
    void runEvent(CardEvent event);
    void onLogOff();
    void startGame();
    void stepGame();
    void endGame();
    std::string homeUrl() const;

    // --- Pages that the user has not requested ---
    void fetchIdlePage();
    void showIdlePage(const PageOutcome& outcome);
    void showUnrequested(const std::shared_ptr<const FetchedPage>& page);
    bool handlePushMessage(const TaskMessage& message);
    // Shows the pushed page that may be shown now, and fetches the next one. Does neither while the user is loading a
    // page.
    void continuePushes();
    bool hasUnsavedText() const;

    // --- Links and tasks ---
    struct Payload {         // what a task passes on to the next page
        std::string fields;  // of a form: "name=value&name=value", escaped
        NamedValues variables;
    };
    void run(const WBTask& task);
    Payload runSteps(const WBSteps& steps);
    void follow(const std::string& href, const WBGo& how = {}, Payload payload = {});
    // Returns true if the user has caused the current action, by a key or by opening the current page. Only then may
    // the browser use the phone (phoneLinks.h), submit a form with the user's login or, except for the idle page,
    // prompt for a login.
    bool isUserInitiated() const { return m_isHandlingKey || m_history.isCurrentUserInitiated(); }
    std::string resolved(const std::string& href) const { return url_resolve(href, m_page.url()); }
    bool isOnThisPage(const std::string& url) const;

    // --- Lines ---
    void step(std::optional<int> line);  // plays an error tone if there is no further line
    void moveFocus(int line);
    void activate();
    void pick(const Option& option);

    // --- Fields ---
    void startEditing(const Input& input);
    void showEditor();
    bool leaveField();  // returns false if the text does not fit the field, which then stays open
    void refuseMoreText();
    void endEditing();
    void submitField();
    void onHookChanged(bool offHook);
    void updateDialPad();  // routes the dial keys to the page or to the phone

    // --- Keys ---
    void handleKey(int key);
    void lineUp(int);
    void lineDown(int);
    void pageUp(int);
    void pageDown(int);
    void goBack(int);
    void goForward(int);
    void select(int);
    void chooseLine(int key);
    void pressSoftKey(int key);
    void pressEditorKey(int key);
    void pressAccessKey(int key);
    void type(int key);
    void queueKey(int key);
    void playErrorTone(int);
    void runKey(const WBDo& key);
    void playKey(int key);

    PageLoader m_loader;
    WBHistory m_history;
    PageState m_page;
    PageDisplay m_display;
    FieldEditor m_editor;

    bool m_isErrorPage = false;    // the page explains why another one could not be loaded
    bool m_isRetrying = false;     // the browser regularly tries to load that other page again
    bool m_isHandlingKey = false;  // the browser is handling a key, not a timer or an event of the page
    bool m_hasDialPad = false;     // the page gets the dial keys
    bool m_isOffHook = false;
    std::optional<Load> m_load;
    // Keys that were pressed while a page was loading. Each page that arrives gets one of them.
    std::deque<int> m_queuedKeys;
    int m_consecutiveEvents = 0;  // number of page events since the last key or timer
    // How the current card was opened, if its events wait until the browser has the focus.
    std::optional<Move> m_pendingMove;
    std::string m_menuUrl;     // the menu link that has opened the browser, which is then the home page
    std::string m_pendingUrl;  // the page to load when the browser gets the focus
    MessageTimer m_cardTimer;
    int m_idlePageLoad = 0;  // the number of the last load of the idle page
    MessageTimer m_idlePageTimer;
    PushedPages m_pushes;
    // The pushed page to show as soon as the user is not loading a page.
    std::optional<PushedPages::GrantedPage> m_grantedPage;
    // The last pushed page that must not interrupt the user. It becomes the current page only while the browser does
    // not have the focus.
    std::optional<PushedPages::GrantedPage> m_deferredPage;
    // The game that a server has requested. It starts when a response contains no page.
    std::optional<SnakeSettings> m_requestedGame;
    std::optional<SnakeGame> m_game;
    int m_bestScore = 0;  // of all games
};
