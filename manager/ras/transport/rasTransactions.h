// Sends the phone's RAS requests and repeats them until they are answered. Tells which of the received messages count.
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
    // All of these may be left out.
    struct RequestOptions {
        std::vector<CDSIPAddress> servers;  // sends the request to all of these, in place of the current server
        // How long to wait for an answer, instead of the usual time. retriesLeft: repetitions that are still to come.
        std::function<std::chrono::seconds(std::chrono::seconds usual, int retriesLeft)> timeout;
        std::function<bool()> beforeRepeat;  // false: the request is not repeated, and `unanswered` is not called
        std::function<void()> unanswered;    // after the last repetition
    };

    explicit RasTransactions(RasEndpoint& ras) : m_ras(ras) {}

    // Sends a request. Unless it is a nonStandardMessage, repeats it a few times until it is answered, or until the
    // phone sends another one of its kind. False: the request could not be sent now. It may still be repeated;
    // cancelRASRequests() prevents that.
    bool sendRASMsg(RasRequestCode code, h225::RasMessage request, RequestOptions options = {});
    bool sendUCF(uint16_t sequenceNumber);  // confirms the server's request to unregister
    uint16_t nextSequenceNumber();          // takes a number for a request that is sent in another way
    void cancelRASRequests();               // gives up all open requests, without calling `unanswered`

    // Where a message has come from: the RAS port of any listed server, another port of one, or the TLS connection.
    enum class Origin { SERVER_PORT, OTHER_PORT, TLS };

    // Reads a message: an answer, or a request of the server. None when the phone must ignore it, such as a message
    // that is not genuine, or an answer to none of the phone's last requests.
    std::optional<h225::RasMessage> receive(std::span<const uint8_t> octets, Origin origin);
    void reopenRequest(uint16_t sequenceNumber);  // its answer is of no use: the phone goes on waiting for another
    // The server asks for patience: from now on, the phone waits so long for the answer.
    void extendWait(uint16_t sequenceNumber, std::chrono::milliseconds time);

    // Logs that a message is ignored. Anybody on the network can cause that, so it logs only some of them.
    void logDropped(const char* why);

private:
    // The newest request of a kind.
    struct OpenRequest {
        explicit OpenRequest(Scheduler& scheduler) : timer(scheduler) {}
        uint16_t sequenceNumber = 0;
        uint32_t cookie = 0;  // by which the protocol stack knows the timer
        bool byUdp = true;
        RequestOptions options;
        Scheduler::Clock::time_point begun;
        Scheduler::Clock::time_point end;  // of the timer
        Scheduler::Timer timer;
    };

    void startTimer(RasOpenRequest& request) override;
    void stopTimer(const RasOpenRequest& request) override;
    void awaitUntil(Scheduler::Clock::time_point end, OpenRequest& open);
    void onTimeout(OpenRequest& open);
    bool isExpected(const h225::RasMessage& answer, Origin origin);
    bool mayBePutOff(const OpenRequest& open) const;
    OpenRequest* findOpen(uint16_t sequenceNumber);  // null when there is none
    std::optional<std::vector<uint8_t>> encode(h225::RasMessage& message);
    bool transmit(h225::RasMessage& message, const RequestOptions& options);
    bool goesByUdp(const h225::RasMessage& message) const;

    RasEndpoint& m_ras;
    RasContext m_context;
    uint16_t m_sequenceNumber = 1;
    std::map<uint16_t, OpenRequest> m_open;  // by the kind of message
    RateLimitedLog m_complaints;
};
