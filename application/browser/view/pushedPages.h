// The queue of pushed pages. They are handled one at a time: the browser fetches a page, and then asks the UI manager
// whether it may interrupt the user.
#pragma once

#include <deque>
#include <optional>

#include "application/browser/load/pageLoader.h"
#include "application/browser/pushedPage.h"
#include "core/messages/to/uiManager.h"

class PushedPages {
public:
    // A page that may be shown.
    struct GrantedPage {
        std::shared_ptr<const FetchedPage> page;
        int alertTones = 0;
        bool mayInterrupt = false;  // if false, the page must wait in the browser until it does not disturb the user
    };

    void add(const ShowPage& push);  // replies with PushedPageStatus::dropped if eight are already waiting
    // Fetches the next page, unless one is being handled. Call only while the user is not loading a page.
    void fetchNext(PageLoader& loader);
    // Call when the user loads a page, which cancels the load of a pushed one. The next fetchNext() fetches the pushed
    // page again, unless it has already arrived.
    void onLoadInterrupted();
    void dropAll();  // replies to all pushes with PushedPageStatus::dropped
    bool areWaiting() const { return !m_pushes.empty(); }

    // Handles the outcome of a load, and returns false if it belongs to another load. If the pushed page has arrived,
    // asks the UI manager whether it may interrupt the user. If it could not be fetched, the push has failed.
    bool handle(const PageOutcome& outcome);
    // Handles the reply of the UI manager. Returns std::nullopt if the page is refused, or if the reply is outdated.
    std::optional<GrantedPage> handle(const PushAnswerMsg& answer);

private:
    void finish(PushedPageStatus status, int httpStatus = 0);  // replies to the first push, and removes it

    std::deque<ShowPage> m_pushes;              // the first one is being handled
    int m_loadNumber = 0;                       // the load of the first push; 0 if it has not started
    std::shared_ptr<const FetchedPage> m_page;  // the page of the first push; nullptr until it has arrived
};
