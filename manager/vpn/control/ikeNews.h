// What IKE tells, kept for the task that builds the tunnel.
#pragma once

#include <deque>
#include <functional>
#include <variant>

#include "manager/vpn/ike/ikeOwner.h"
#include "platform/tasks/mutex.h"

class IkeNews : public IkeOwner {
public:
    struct Configuration {
        std::optional<IkeCfgRecord> record;
    };
    struct AgreedSas {
        IpsecSelector selector;
        bool installed;
    };
    using News = std::variant<Phase1Outcome, XauthRequest, Configuration, AgreedSas>;

    // The next of these kinds; older ones of other kinds are of no interest any more. None at the deadline, and when
    // the task is asked to end.
    template <typename... Kinds>
    std::optional<News> next(Deadline deadline) {
        while (auto news = take(deadline))
            if ((std::holds_alternative<Kinds>(*news) || ...))
                return news;
        return std::nullopt;
    }

    // From now on somebody waits for them; otherwise they go to the tunnel's keeper, which must not wait.
    void collect();
    void giveTo(std::function<void(const News&)> keeper);

private:
    void phase1Ended(const Phase1Outcome& outcome) override { put(outcome); }
    void credentialsWanted(const XauthRequest& request) override { put(request); }
    void configurationArrived(const std::optional<IkeCfgRecord>& record) override { put(Configuration{record}); }
    void sasAgreed(const IpsecSelector& selector, bool installed) override { put(AgreedSas{selector, installed}); }

    void put(News news);
    std::optional<News> take(Deadline deadline);

    Mutex m_mutex;
    Condition m_changed;
    std::deque<News> m_news;
    std::function<void(const News&)> m_keeper;
};
