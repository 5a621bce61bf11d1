// The browser: the page that it shows, the history, the page that is being loaded, and what each key does. It belongs
// to the task "tWBMonitor".
//
// Its functions are spread over several sources: browserView.cpp, browserKeys.cpp, pageLoads.cpp, pageTasks.cpp,
// idlePage.cpp and pushedPages.cpp.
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

// Messages of the browser's timers to "tWBMonitor".
inline constexpr MessageKind<> CARD_TIMER_OVER{1003};
inline constexpr MessageKind<> IDLE_PAGE_IS_DUE{1005};  // time to try to fetch the idle page again

class WBView {
public:
    WBView();

    void init();                              // call it first, in the task "tWBMonitor"
    bool handle(const TaskMessage& message);  // false: the message is unknown

    void clearLogins() { m_loader.clearLogins(); }  // any task may call

private:
    // Each mode has a table of keys.
    enum class Mode { reading, editing, loading, errorPage, game };
    using KeyAction = void (WBView::*)(int key);
    struct KeyRow {
        int first;
        int last;
        KeyAction act;
    };
    static std::span<const KeyRow> keysOf(Mode mode);
    Mode mode() const;

    // How the history changes when the page has come.
    enum class Move { none, add, back, forward };
    struct Load {
        int number = 0;
        Move move = Move::none;
        std::string url;
        NamedValues variables;  // for the new page
        bool isPost = false;
        bool isUserInitiated = true;  // see the function isUserInitiated()
        bool isByKey = false;         // a key has caused this load, and not a timer or an event of the page
    };

    bool handleUiMessage(const TaskMessage& message);

    void onFocusChanged(const FocusSetMsg& focus);
    void showPage();
    PageDisplay::Situation situation() const;

    // --- Pages and cards ---
    void openMenuLink(const std::string& url);
    void openHome();
    void load(PageRequest request, Move move, NamedValues variables = {});
    void abortLoad();  // the present page stays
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
    void endGame();
    std::string homeUrl() const;

    // --- Pages that the user has not asked for ---
    void fetchIdlePage();
    void showIdlePage(const PageOutcome& outcome);
    void showUnrequested(const std::shared_ptr<const FetchedPage>& page);
    bool handlePushMessage(const TaskMessage& message);
    void continuePushes();  // shows the page that may be shown now, and fetches the next; both wait for the user's load
    bool isHalfTyped() const;

    // --- Links and tasks ---
    struct Payload {         // what a task hands on to the next page
        std::string fields;  // of a form: "name=value&name=value", escaped
        NamedValues variables;
    };
    void run(const WBTask& task);
    Payload runSteps(const WBSteps& steps);
    void follow(const std::string& href, const WBGo& how = {}, Payload payload = {});
    // True: the user has caused what the browser does now, by a key or by opening the present page. Only then may it
    // use the phone (phoneLinks.h), send a form with the user's login or, except for the idle page, ask for a login.
    bool isUserInitiated() const { return m_isKeyHandled || m_history.isCurrentUserInitiated(); }
    std::string resolved(const std::string& href) const { return url_resolve(href, m_page.url()); }
    bool isOnThisPage(const std::string& url) const;

    // --- Lines ---
    void step(std::optional<int> line);  // none: there is no further line, which gives an error tone
    void moveFocus(int line);
    void activate();
    void pick(const Option& option);

    // --- Fields ---
    void beginEditing(const Input& input);
    void showEditor();
    bool leaveField();  // false: the text does not fit the field, and the user stays there
    void refuseMoreText();
    void endEditing();
    void submitField();
    void onHookChanged(bool offHook);
    void shareDialPad();  // decides whether the dial keys are for the page or for the phone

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
    void keepKey(int key);
    void refuse(int);
    void runKey(const WBDo& key);
    void playKey(int key);

    PageLoader m_loader;
    WBHistory m_history;
    PageState m_page;
    PageDisplay m_display;
    FieldEditor m_editor;

    bool m_isErrorPage = false;   // the page says why another one could not be loaded
    bool m_isRetrying = false;    // the browser tries to load that other page again from time to time
    bool m_isKeyHandled = false;  // the browser is handling a key, and not a timer or an event of the page
    bool m_hasDialPad = false;    // the dial keys are for the page
    bool m_isOffHook = false;
    std::optional<Load> m_load;
    // Keys that were pressed while a page was on its way. Each page that comes gets one of them.
    std::deque<int> m_typedAhead;
    int m_eventsInARow = 0;            // events of pages since the last key or timer
    std::optional<Move> m_unseenMove;  // a card was opened in this way; its events wait until the browser is in front
    std::string m_urlOfMenu;           // the link of the menu that has opened the browser; it is the home page then
    std::string m_urlForLater;         // the page to load when the browser comes to the front
    MessageTimer m_cardTimer;
    int m_idlePageLoad = 0;  // the number of the last load of the idle page
    MessageTimer m_idlePageTimer;
    PushedPages m_pushes;
    std::optional<PushedPages::Granted> m_granted;  // the pushed page to show as soon as no load of the user goes on
    // The last pushed page that must not interrupt the user. It becomes the present page only while the browser is not
    // in front.
    std::optional<PushedPages::Granted> m_deferred;
    // The game that a server has asked for. It starts when an answer comes that contains no page.
    std::optional<SnakeSettings> m_requestedGame;
    std::optional<SnakeGame> m_game;
    int m_bestScore = 0;  // of all games
};
