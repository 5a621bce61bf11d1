// Receives what IKE reports (see IkeListener). While a task builds the tunnel, it waits here for the next event. At
// other times a handler gets each event at once.
#pragma once

#include <deque>
#include <functional>
#include <variant>

#include "manager/vpn/ike/ikeListener.h"
#include "platform/tasks/mutex.h"

class IkeEvents : public IkeListener {
public:
    struct Configuration {  // of configurationReceived
        // None: the gateway has not answered, or has not accepted the phone and its user.
        std::optional<IkeCfgRecord> record;
    };
    struct AgreedSas {  // of phase2Ended
        IpsecSelector selector;
        bool installed;  // there are new SAs for this traffic. Always false with Vovora's gateways (ikeListener.h)
    };
    using Event = std::variant<Phase1Outcome, XauthRequest, Configuration, AgreedSas>;

    // Waits for the next event of these kinds, and drops those of other kinds before it. None: the deadline has passed,
    // or the calling task is to end.
    template <typename... Kinds>
    std::optional<Event> next(Deadline deadline) {
        while (auto event = take(deadline))
            if ((std::holds_alternative<Kinds>(*event) || ...))
                return event;
        return std::nullopt;
    }

    void queueForOneTask();  // from now on events wait for `next`; earlier ones are dropped
    // From now on the handler gets the events, in the thread "ike"; those that wait for `next` are dropped. The handler
    // must not wait.
    void handleBy(std::function<void(const Event&)> handler);

private:
    void phase1Ended(const Phase1Outcome& outcome) override { put(outcome); }
    void credentialsRequested(const XauthRequest& request) override { put(request); }
    void configurationReceived(const std::optional<IkeCfgRecord>& record) override { put(Configuration{record}); }
    void phase2Ended(const IpsecSelector& selector, bool installed) override { put(AgreedSas{selector, installed}); }

    void put(Event event);
    std::optional<Event> take(Deadline deadline);

    Mutex m_mutex;
    Condition m_changed;
    std::deque<Event> m_events;
    std::function<void(const Event&)> m_handler;
};
