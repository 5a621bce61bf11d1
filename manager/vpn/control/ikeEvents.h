// Receives the events of IKE (see IkeListener). While a task builds the tunnel, events are queued for this task. At
// other times a handler gets each event immediately.
#pragma once

#include <deque>
#include <functional>
#include <variant>

#include "manager/vpn/ike/ikeListener.h"
#include "platform/tasks/mutex.h"

class IkeEvents : public IkeListener {
public:
    struct Configuration {  // from configurationReceived
        // std::nullopt if the gateway has not answered, or has not accepted the phone and its user.
        std::optional<IkeCfgRecord> record;
    };
    struct Phase2Outcome {  // from phase2Ended
        IpsecSelector selector;
        bool installed;  // there are new SAs for this traffic. Always false with Vovora's gateways (ikeListener.h)
    };
    using Event = std::variant<Phase1Outcome, XauthRequest, Configuration, Phase2Outcome>;

    // Blocks until the next event of one of these kinds, and drops events of other kinds. Returns std::nullopt if the
    // deadline has passed or the calling task has been told to stop.
    template <typename... Kinds>
    std::optional<Event> next(Deadline deadline) {
        while (auto event = take(deadline))
            if ((std::holds_alternative<Kinds>(*event) || ...))
                return event;
        return std::nullopt;
    }

    void queueEvents();  // queues further events for next(), and drops earlier ones
    // Passes further events to the handler, and drops queued ones. The handler runs in the thread "ike" and must not
    // block.
    void setHandler(std::function<void(const Event&)> handler);

private:
    void phase1Ended(const Phase1Outcome& outcome) override { put(outcome); }
    void credentialsRequested(const XauthRequest& request) override { put(request); }
    void configurationReceived(const std::optional<IkeCfgRecord>& record) override { put(Configuration{record}); }
    void phase2Ended(const IpsecSelector& selector, bool installed) override {
        put(Phase2Outcome{selector, installed});
    }

    void put(Event event);
    std::optional<Event> take(Deadline deadline);

    Mutex m_mutex;
    Condition m_changed;
    std::deque<Event> m_events;
    std::function<void(const Event&)> m_handler;
};
