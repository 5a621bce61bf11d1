#include "application/53xx/push/subscribeTask.h"

#include "application/53xx/push/contentFetch.h"
#include "application/53xx/push/serverTexts.h"
#include "application/53xx/push/subscriptions.h"
#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "core/messages/to/application.h"
#include "core/net/ipv6Address.h"
#include "core/net/url.h"
#include "manager/data/setting.h"

namespace {

// The servers expect the fields in this order.
PostFields phoneFields() {
    return {{"MAC", setting<eDATA_MACADDR>()},
            {"Extn", setting<eDATA_NVPHONEXT>()},
            {"ip", ipv4Text(setting<eDATA_IPADD>())},
            {"SetID", setting<eDATA_MODEL>()}};
}

class SubscribeTask {
public:
    bool handle(const TaskMessage& message) {
        if (message.is(OLD_USER_LOGGED_IN) || message.is(NEW_USER_LOGGED_IN))
            m_subscriptions.start(serverTexts(setting<eDATA_SUBSCRIBELIST>()), Deadline::Clock::now());
        else if (message.is(CANCEL_SUBSCRIPTIONS))
            m_subscriptions.start({}, {});
        else if (const auto server = message.get(SUBSCRIBE_AGAIN))
            m_subscriptions.renew(*server);
        else
            return message.is(REGISTERED_WITHOUT_USER);
        return true;
    }

    Deadline subscribeToDueServer() {
        if (const auto server = m_subscriptions.takeDue(Deadline::Clock::now()))
            subscribeTo(*server);
        const Subscriptions::Time next = m_subscriptions.next();
        return next == Subscriptions::Time::max() ? Deadline::never() : Deadline::at(next);
    }

private:
    void subscribeTo(const std::string& server) {
        using enum Subscriptions::Result;
        const std::string url = server.find("://") == server.npos ? "http://" + server : server;
        const FetchedContent response = fetchContent(m_client, url, phoneFields(), false);
        const bool isAccepted =
            response.status == HTTP_NO_CONTENT || (response.status == HTTP_OK && !response.document.empty());
        const Subscriptions::Result result = isAccepted                                                  ? accepted
                                             : response.status == 0 || isTemporaryError(response.status) ? unavailable
                                             : response.document.empty()                                 ? unknown
                                                                                                         : refused;
        if (m_subscriptions.record(result, Deadline::Clock::now()) && !isAccepted)
            logWarning("The subscription with %s has failed (%d)", urlWithoutCredentials(url).c_str(), response.status);
    }

    CHTTPInterface m_client;
    Subscriptions m_subscriptions;
};

}  // namespace

int tSubscribe() {
    SubscribeTask task;
    return Inbox(TASK_SUBSCRIBE)
        .serve({.handle = [&](const TaskMessage& message) { return task.handle(message); },
                .runTimers = [&] { return task.subscribeToDueServer(); }});
}
