// The pages that servers push. They are handled one after the other: the browser fetches a page, and then asks the UI
// manager whether it may interrupt the user.
#pragma once

#include <deque>
#include <optional>

#include "application/browser/load/pageLoader.h"
#include "application/browser/pushedPage.h"
#include "core/messages/to/uiManager.h"

class PushedPages {
public:
    // A page that may be shown.
    struct Granted {
        std::shared_ptr<const FetchedPage> page;
        int alertTones = 0;
        bool atOnce = false;  // true: the browser comes to the front. False: the page waits in the browser for the user
    };

    void add(const ShowPage& push);  // if eight are waiting already, answers PushedPageEnd::dropped instead
    // Starts to fetch the next page, unless one is being handled. Call it only when no load of the user is going on.
    void fetchNext(PageLoader& loader);
    // Call it when the user loads a page, which ends the load of a pushed one. The next fetchNext() fetches the pushed
    // page again, unless it has come already.
    void onLoadInterrupted();
    void dropAll();  // forgets all pushes, and answers them with PushedPageEnd::dropped
    bool areWaiting() const { return !m_pushes.empty(); }

    // Takes the outcome of a load. If the pushed page has come, asks the UI manager whether it may interrupt the user.
    // If it could not be fetched, gives this push up. False: the outcome belongs to another load.
    bool handle(const PageOutcome& outcome);
    // Takes the answer of the UI manager. None: the page is refused, or the answer is out of date.
    std::optional<Granted> handle(const PushAnswerMsg& answer);

private:
    void finish(PushedPageEnd end, int httpStatus = 0);  // answers the first push, and removes it

    std::deque<ShowPage> m_pushes;              // the first one is being handled
    int m_number = 0;                           // the number of its load; 0: the load has not begun
    std::shared_ptr<const FetchedPage> m_page;  // its page; null: it has not come yet
};
