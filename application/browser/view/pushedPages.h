// The pages that the push service wants shown, one after the other. Each is fetched, then the UI manager is asked.
#pragma once

#include <deque>
#include <optional>

#include "application/browser/load/pageLoader.h"
#include "application/browser/pushedPage.h"
#include "core/messages/to/uiManager.h"

class PushedPages {
public:
    struct Granted {
        std::shared_ptr<const FetchedPage> page;
        int alertTones = 0;
        bool atOnce = false;  // else when the user opens the browser
    };

    void add(const ShowPage& push);
    void fetchNext(PageLoader& loader);  // if none is under way; the user's own load must have ended
    void interrupt();                    // by a load of the user: it is fetched again afterwards
    void dropAll();
    bool areWaiting() const { return !m_pushes.empty(); }

    bool take(const PageOutcome& outcome);  // false: it is not about a push
    std::optional<Granted> take(const PushAnswerMsg& answer);

private:
    void end(PushedPageEnd end, int httpStatus = 0);  // that of the first one

    std::deque<ShowPage> m_pushes;
    int m_number = 0;                           // of the first one's load; 0: it has not begun
    std::shared_ptr<const FetchedPage> m_page;  // once it has come
};
