// What the user sees of the browser: one page, its history and the load under way. All of it belongs to "tWBMonitor".
//
// The view is in one mode at a time, by what it has on its hands, and each mode has its table of keys.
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

inline constexpr MessageKind<> CARD_TIMER_OVER{1003};   // to "tWBMonitor"
inline constexpr MessageKind<> IDLE_PAGE_IS_DUE{1005};  // the same

class WBView {
public:
    WBView();

    void begin();
    bool take(const TaskMessage& message);  // false: no such message is known

    void forgetLogins() { m_loader.forgetLogins(); }

private:
    enum class Mode { reading, editing, loading, error, game };
    using KeyAction = void (WBView::*)(int key);
    struct KeyRow {
        int first;
        int last;
        KeyAction act;
    };
    static std::span<const KeyRow> keysOf(Mode mode);
    Mode mode() const;

    // What becomes of the history once the page is there.
    enum class Move { none, add, back, forward };
    struct Load {
        int number = 0;
        Move move = Move::none;
        std::string url;
        NamedValues variables;  // for the new page
        bool isPost = false;
        bool isWanted = true;  // as isWanted()
        bool isByKey = false;
    };

    bool takeFromUiManager(const TaskMessage& message);

    void takeFocus(const FocusSetMsg& focus);
    void showPage();
    PageDisplay::Situation situation() const;

    // --- Pages and cards ---
    void openMenuLink(const std::string& url);
    void openHome();
    void load(PageRequest request, Move move, NamedValues variables = {});
    void giveUpLoad();  // the page stays, and its timer runs on
    void finishLoad(const PageOutcome& outcome);
    void reload(NamedValues variables = {});
    void openCard(std::string_view id, Move move);
    void selectFirstField();
    void startTimer();
    void takeTimer();
    void openFromHistory(const std::string& url, Move move, NamedValues variables);
    void goBackWith(NamedValues variables);
    void commit(Move move, const std::string& url, bool isWanted = true);
    void enterCard(Move move);
    void runEvent(CardEvent event);
    void takeLogOff();
    void playGame();
    void endGame();
    std::string homeUrl() const;

    // --- Pages that come by themselves ---
    void fetchIdlePage();
    void showIdlePage(const PageOutcome& outcome);
    void showUninvited(const std::shared_ptr<const FetchedPage>& page);
    bool takeFromPush(const TaskMessage& message);
    void showPushedPage();  // if one is granted, and the user's own load has ended
    bool isHalfTyped() const;

    // --- Links and tasks ---
    struct Baggage {         // that goes to the next page
        std::string fields;  // "name=value&name=value", escaped
        NamedValues variables;
    };
    void run(const WBTask& task);
    Baggage workOff(const WBSteps& steps);
    void follow(const std::string& href, const WBGo& how = {}, Baggage baggage = {});
    // Whether the user is behind what the browser does now: his key does it, or a page that he has opened.
    bool isWanted() const { return m_isKeyAtWork || m_history.isCurrentWanted(); }
    std::string resolved(const std::string& href) const { return url_resolve(href, m_page.url()); }
    bool isOnThisPage(const std::string& url) const;

    // --- Lines ---
    void step(std::optional<int> line);
    void moveFocus(int line);
    void activate();
    void pick(const Option& option);

    // --- Fields ---
    void beginEditing(const Input& input);
    void showEditor();
    bool leaveField();  // false: what was typed is refused, and the user stays
    void refuseMoreText();
    void endEditing();
    void finishField();
    void setHook(bool offHook);
    void shareDialPad();  // between the card's access keys and the phone

    // --- Keys ---
    void takeKey(int key);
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

    bool m_isErrorPage = false;
    bool m_asksAgain = false;    // and makes way for the wanted page by itself
    bool m_isKeyAtWork = false;  // and not what a page does by its timers and events
    bool m_hasDialPad = false;   // for the card's access keys
    bool m_isOffHook = false;
    std::optional<Load> m_load;
    std::deque<int> m_keysAhead;   // pressed while a page was loaded: one for each that comes
    int m_eventsInARow = 0;        // without the user's doing
    std::optional<Move> m_unseen;  // how a card was opened that the user has yet to see
    std::string m_urlOfMenu;       // by which the user came: home, whatever the setting says
    std::string m_urlForLater;     // to be loaded once the browser is in front
    MessageTimer m_cardTimer;
    int m_idlePage = 0;  // the number of its load
    MessageTimer m_idlePageTimer;
    PushedPages m_pushes;
    std::optional<PushedPages::Granted> m_granted;
    std::optional<PushedPages::Granted> m_putOff;  // the last one that must not disturb the user
    std::optional<SnakeSettings> m_requestedGame;  // by a page: the next one that is none starts it
    std::optional<SnakeGame> m_game;
    int m_bestScore = 0;  // of all games
};
