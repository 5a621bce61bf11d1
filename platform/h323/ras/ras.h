// RAS requests: the messages by which the phone registers with a call server. These functions find the answer to each
// request, and say when a request must be sent again. Any thread may call them.
//
// 1. ras_user_request opens a request, and gives its owner the message to fill in.
// 2. ras_build_message makes the octets, and starts a timer. The owner sends them.
// 3. If an answer comes, ras_proc_message finds the request to which it belongs. That ends the request.
// 4. If the timer expires first, ras_timer_expired says that the owner must build and send the message again, or that
//    there were enough attempts.
//
// A RasContext holds the open requests of one endpoint.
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
    cancel = 65,  // no message: forgets the open request with this sequence number
};

enum RasResultFlags : unsigned {
    rasSend = 1,        // the owner must build the request and send it
    rasIndication = 2,  // `indication` tells what has happened
    rasError = 4,       // is never set, since the returned status tells every failure
    rasRelease = 8,     // the request has ended
};

// RasResult::indication is the kind of the received message (its place among the alternatives of h225::RasMessage), or
// one of these.
constexpr std::uint16_t rasRetransmit = 0x20;
constexpr std::uint16_t rasRetriesExhausted = 0x21;

struct RasResult {
    unsigned flags = 0;
    std::uint16_t indication = 0;
    std::uint16_t sequenceNumber = 0;
    std::shared_ptr<h225::RasMessage> request;  // the request that was opened or answered, or whose timer has expired
};

// A request that waits for its answer.
struct RasOpenRequest {
    std::uint32_t cookie = 0;       // the number of its timer
    std::uint16_t messageType = 0;  // its place among the alternatives of h225::RasMessage
    std::uint16_t sequenceNumber = 0;
    unsigned timeout = 0;  // after so many seconds it is sent again
    int retriesLeft = 0;
    std::shared_ptr<h225::RasMessage> message;
};

// What the owner of a request must offer. The functions below call these two; they must not call the functions below.
//
// Requests of different kinds may be open at the same time. If the owner has only one timer, it must stop it only for
// the request with the same cookie.
class RasUserServices {
public:
    // The owner decides how long the timer really runs. It may also increase the request's retriesLeft.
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
        opened,      // it has not been sent yet
        waiting,     // it has been sent, and its timer runs
        superseded,  // a newer request of its kind was opened: this one is not repeated, but may still be answered
        answered,    // it is kept in case its owner refuses the answer
    };
    struct Entry {
        RasOpenRequest request;
        RasUserServices* user;
        State state;
    };

    Entry* findUnanswered(std::uint16_t messageType, std::uint16_t sequenceNumber);  // type 0: of any type
    void open(RasOpenRequest request, RasUserServices& user);
    static void enter(Entry& entry, State state);
    void finish(Entry& entry, bool answered);

    std::mutex m_mutex;
    std::vector<Entry> m_entries;
    std::uint32_t m_lastCookie = 0;
};

// Opens a request. The caller fills in the message of the result, which already has its kind and sequence number.
// `user` must live longer than the request.
//
// If the same owner has an open request of the same kind, that one is no longer repeated. An answer to it still counts,
// until the new request ends or more than three requests have followed.
StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result);

// Makes the octets of a message. If this is an open request that is sent for the first time, its timer is started.
StackStatus ras_build_message(RasContext& context, const h225::RasMessage& message, std::vector<std::uint8_t>& encoded);

StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, h225::RasMessage& message);

// Finds the request to which a received message is the answer. The result has no flags when there is no such request.
StackStatus ras_proc_message(RasContext& context, const h225::RasMessage& message, RasResult& result);

// For an answer that the owner cannot use: opens the request again, with the attempts that it had left.
StackStatus ras_refuse_answer(RasContext& context, std::uint16_t sequenceNumber);

// Call it when the timer with this cookie has expired. The result tells whether the request must be sent again.
StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result);

// Forgets all open requests, and answers how many there were.
std::size_t ras_release_requests(RasContext& context);
