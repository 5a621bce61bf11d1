// RAS transactions: opens a request, matches the answers to it, and tells when it must be sent again or is lost.
//
// A request goes this way: ras_user_request gives the message to fill, ras_build_message its octets, and starts the
// timer. Then either ras_proc_message finds the answer, or ras_timer_expired has the message built and sent again until
// the tries are used up. The operations may be called from any thread.
//
// Nothing is shared between endpoints, so there is no library to initialise and no table of services to install: an
// endpoint has a RasContext, and each request names the services of its owner.
#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/messages/h225.h"

enum class RasRequestCode {
    gatekeeperRequest = 32,
    registrationRequest = 35,
    unregistrationRequest = 38,
    unregistrationConfirm = 39,
    admissionRequest = 41,
    nonStandardMessage = 55,
    keepAlive = 63,
    cancel = 65,  // forgets the open request with the sequence number
};

enum RasResultFlags : unsigned {
    rasSend = 1,        // build the request and send it
    rasIndication = 2,  // something happened: see the indication
    rasError = 4,       // never set: the status tells every failure
    rasRelease = 8,     // the request is over
};

// Indications: the place of the received message among the RasMessage alternatives, or one of these.
constexpr std::uint16_t rasRetransmit = 0x20;
constexpr std::uint16_t rasRetriesExhausted = 0x21;

struct RasResult {
    unsigned flags = 0;
    std::uint16_t indication = 0;
    std::uint16_t sequenceNumber = 0;
    std::shared_ptr<h225::RasMessage> request;  // the one that was opened, answered or timed out
};

// A request whose answer is awaited.
struct RasOpenRequest {
    std::uint32_t cookie = 0;       // names its timer
    std::uint16_t messageType = 0;  // place among the RasMessage alternatives
    std::uint16_t sequenceNumber = 0;
    unsigned timeout = 0;  // seconds until it is sent again
    int retriesLeft = 0;
    std::shared_ptr<h225::RasMessage> message;
};

// What the stack needs from the owner of a request. These run inside of the stack's operations and must not call it.
//
// Requests of different kinds may be open at once. An owner with a single timer stops it only for the cookie it runs
// for.
class RasUserServices {
public:
    // The owner decides how long the timer really runs and may raise the request's retriesLeft.
    virtual void startTimer(RasOpenRequest& request) = 0;
    virtual void stopTimer(const RasOpenRequest& request) = 0;

protected:
    ~RasUserServices() = default;
};

// The open requests of one endpoint.
class RasContext {
public:
    RasContext() = default;
    RasContext(const RasContext&) = delete;
    RasContext& operator=(const RasContext&) = delete;

private:
    friend StackStatus ras_user_request(RasContext&, RasRequestCode, std::uint16_t, RasUserServices&, RasResult&);
    friend StackStatus ras_build_message(RasContext&, const h225::RasMessage&, std::vector<std::uint8_t>&);
    friend StackStatus ras_proc_message(RasContext&, const h225::RasMessage&, RasResult&);
    friend StackStatus ras_refuse_answer(RasContext&, std::uint16_t);
    friend StackStatus ras_timer_expired(RasContext&, std::uint32_t, RasResult&);
    friend std::size_t ras_release_requests(RasContext&);

    enum class State {
        opened,      // and not yet sent
        waiting,     // its timer runs
        superseded,  // by a newer one of its kind: it is not repeated, but may still be answered
        answered,    // and kept in case its owner refuses the answer
    };
    struct Entry {
        RasOpenRequest request;
        RasUserServices* user;
        State state;
    };

    Entry* findUnanswered(std::uint16_t messageType, std::uint16_t sequenceNumber);  // type 0 is any
    void open(RasOpenRequest request, RasUserServices& user);
    static void enter(Entry& entry, State state);
    void finish(Entry& entry, bool answered);

    std::mutex m_mutex;
    std::vector<Entry> m_entries;
    std::uint32_t m_lastCookie = 0;
};

// Opens a request. The result's message has its kind and sequence number; the caller fills the rest. The owner must
// outlive the request.
//
// An open request of the same kind and owner is no longer repeated. Its answer may be on the way and still counts,
// until the newer request is over or more than three requests have followed it.
StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result);

// The octets of a message. For an open request that is sent for the first time it also starts the timer.
StackStatus ras_build_message(RasContext& context, const h225::RasMessage& message, std::vector<std::uint8_t>& encoded);

StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, h225::RasMessage& message);

// Takes a received message. An answer that nobody waits for gives a result without flags.
StackStatus ras_proc_message(RasContext& context, const h225::RasMessage& message, RasResult& result);

// The answer that ended this request turned out to be of no use. The request is open again, with the tries it had left.
StackStatus ras_refuse_answer(RasContext& context, std::uint16_t sequenceNumber);

// The timer with this cookie ran out.
StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result);

// Forgets every open request and answers how many there were.
std::size_t ras_release_requests(RasContext& context);
