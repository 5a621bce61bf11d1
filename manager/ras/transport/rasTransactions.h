// Sends the phone's RAS requests, and retransmits them until there is a reply. Validates received messages.
#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <vector>

#include "core/log/rateLimitedLog.h"
#include "core/net/ipAddress.h"
#include "core/timers/scheduler.h"
#include "platform/h323/ras/ras.h"

struct RasEndpoint;

class RasTransactions : RasUserServices {
public:
    // All members are optional.
    struct RequestOptions {
        std::vector<CDSIPAddress> servers;  // sends the request to all of these instead of the current server
        // Returns how long to wait for a reply. `usual` is the default, `retriesLeft` the number of retransmissions to
        // come.
        std::function<std::chrono::seconds(std::chrono::seconds usual, int retriesLeft)> timeout;
        // Called before each retransmission. Return false to cancel the request, without a call of `onUnanswered`.
        std::function<bool()> beforeRetransmission;
        std::function<void()> onUnanswered;  // called if there is no reply to the last retransmission either
    };

    explicit RasTransactions(RasEndpoint& ras) : m_ras(ras) {}

    // Sends a request. Unless it is a nonStandardMessage, retransmits it a few times until there is a reply, or until
    // the phone sends another request of the same type. Returns false if the request could not be sent now. It may
    // still be retransmitted, unless cancelRASRequests() is called.
    bool sendRASMsg(RasRequestCode code, h225::RasMessage request, RequestOptions options = {});
    bool sendUCF(uint16_t sequenceNumber);  // confirms the server's request to unregister
    uint16_t nextSequenceNumber();          // allocates a number for a request that is sent in another way
    void cancelRASRequests();               // cancels all open requests, without calling `onUnanswered`

    // The source of a message: the RAS port of any listed server, another port of one, or the TLS connection.
    enum class Origin { SERVER_PORT, OTHER_PORT, TLS };

    // Parses a reply or a request from the server. Returns std::nullopt if the phone must ignore it, for example
    // because it is not authentic, or because it is a reply to none of the phone's latest requests.
    std::optional<h225::RasMessage> receive(std::span<const uint8_t> octets, Origin origin);
    void reopenRequest(uint16_t sequenceNumber);  // call if the reply is unusable: continues to wait for another one
    // Call when the server needs more time: from now on, the phone waits this long for the reply.
    void extendWait(uint16_t sequenceNumber, std::chrono::milliseconds time);

    // Logs that a message is ignored. Rate-limited, since anyone on the network can cause this.
    void logDropped(const char* why);

private:
    // The latest request of a type.
    struct OpenRequest {
        explicit OpenRequest(Scheduler& scheduler) : timer(scheduler) {}
        uint16_t sequenceNumber = 0;
        uint32_t cookie = 0;  // the protocol stack's identifier of the timer
        bool usesUdp = true;
        RequestOptions options;
        Scheduler::Clock::time_point startTime;
        Scheduler::Clock::time_point deadline;  // when the timer expires
        Scheduler::Timer timer;
    };

    void startTimer(RasOpenRequest& request) override;
    void stopTimer(const RasOpenRequest& request) override;
    void awaitUntil(Scheduler::Clock::time_point deadline, OpenRequest& open);
    void onTimeout(OpenRequest& open);
    bool isExpected(const h225::RasMessage& reply, Origin origin);
    bool mayBeDelayed(const OpenRequest& open) const;
    OpenRequest* findOpen(uint16_t sequenceNumber);  // returns nullptr if there is none
    std::optional<std::vector<uint8_t>> encode(h225::RasMessage& message);
    bool transmit(h225::RasMessage& message, const RequestOptions& options);
    bool usesUdp(const h225::RasMessage& message) const;

    RasEndpoint& m_ras;
    RasContext m_context;
    uint16_t m_sequenceNumber = 1;
    std::map<uint16_t, OpenRequest> m_open;  // by message type
    RateLimitedLog m_log;
};
