// Sends the phone's RAS requests, repeats them until they are answered, and tells which received messages count.
#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <span>
#include <vector>

#include "core/log/sparseLog.h"
#include "core/net/ipAddress.h"
#include "core/timers/agenda.h"
#include "platform/h323/ras/ras.h"

struct RasEndpoint;

class RasTransactions : RasUserServices {
public:
    // What the sender of a request wants of it beyond the usual.
    struct RequestOptions {
        std::vector<CDSIPAddress> servers;  // in place of the current one
        std::function<std::chrono::seconds(std::chrono::seconds usual, int retriesLeft)> patience;
        std::function<bool()> beforeRepeat;  // asked each time
        std::function<void()> unanswered;
    };

    explicit RasTransactions(RasEndpoint& ras) : m_ras(ras) {}

    // False when it did not leave; one that could at least be encoded is repeated all the same.
    bool sendRASMsg(RasRequestCode code, h225::RasMessage request, RequestOptions options = {});
    bool sendUCF(uint16_t sequenceNumber);
    uint16_t nextSequenceNumber();
    void cancelRASRequests();

    enum class Origin { SERVER_PORT, OTHER_PORT, TLS };

    // The message, if it is genuine and, as an answer, to one of the last requests of its kind.
    std::optional<h225::RasMessage> receive(std::span<const uint8_t> octets, Origin origin);
    void reopenRequest(uint16_t sequenceNumber);                               // its request is open again
    void extendWait(uint16_t sequenceNumber, std::chrono::milliseconds time);  // the server is working on it

    // What anybody on the network can cause is logged sparsely.
    void logDropped(const char* why);

private:
    // The newest request of a kind.
    struct OpenRequest {
        explicit OpenRequest(Agenda& agenda) : timer(agenda) {}
        uint16_t sequenceNumber = 0;
        uint32_t cookie = 0;
        bool byUdp = true;
        RequestOptions options;
        Agenda::Clock::time_point begun;
        Agenda::Clock::time_point end;  // of the timer
        Agenda::Timer timer;
    };

    void startTimer(RasOpenRequest& request) override;
    void stopTimer(const RasOpenRequest& request) override;
    void awaitUntil(Agenda::Clock::time_point end, OpenRequest& open);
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
    SparseLog m_complaints;
};
