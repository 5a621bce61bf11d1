// RAS requests: the messages by which the phone registers with a call server. These functions find the answer to each
// request, and say when a request must be sent again. Any thread may call them.
//
// 1. ras_user_request opens a request, and gives its owner the message to fill in.
// 2. ras_build_message makes the octets, and starts a timer. The owner sends them.
// 3. If an answer comes, ras_proc_message finds the request to which it belongs, and the request ends. The answer
//    "request in progress" does not end it: another answer will follow.
// 4. If the timer expires first, ras_timer_expired says that the owner must build and send the message again, or that
//    the request has ended after enough attempts.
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

// What ras_user_request is to do: make a message, or forget one.
enum class RasRequestCode {
    gatekeeperRequest = 32,
    registrationRequest = 35,
    unregistrationRequest = 38,
    unregistrationConfirm = 39,  // the phone's answer to a server that unregisters it; gets no answer
    admissionRequest = 41,
    nonStandardMessage = 55,  // of the call servers' own kind. Never sent again; the server answers by another one
    keepAlive = 63,           // the same message as registrationRequest; the owner marks it as a keep-alive
    cancel = 65,              // makes no message: forgets the open request with this sequence number, if there is one
};

enum RasResultFlags : unsigned {
    rasSend = 1,        // the owner must build the request and send it
    rasIndication = 2,  // `indication` tells what has happened
    rasError = 4,       // is never set, since the returned status tells every failure
    rasRelease = 8,     // the request has ended
};

// RasResult::indication is asn1::placeOf() the received message, or one of these.
constexpr std::uint16_t rasRetransmit = 0x20;
constexpr std::uint16_t rasRetriesExhausted = 0x21;

// What the functions below tell the owner.
struct RasResult {
    unsigned flags = 0;            // RasResultFlags
    std::uint16_t indication = 0;  // counts only with the flag rasIndication
    std::uint16_t sequenceNumber = 0;
    // The message that was made, or the request that was answered or whose timer has expired. Null: there is none.
    std::shared_ptr<h225::RasMessage> request;
};

// A request that waits for its answer.
struct RasOpenRequest {
    std::uint32_t cookie = 0;       // the number of its timer
    std::uint16_t messageType = 0;  // asn1::placeOf() the message
    std::uint16_t sequenceNumber = 0;
    unsigned timeout = 0;  // after so many seconds it is sent again
    int retriesLeft = 0;   // how often it may still be sent again
    std::shared_ptr<h225::RasMessage> message;
};

// The timers, which the owner of a request must offer. The functions of this header call startTimer and stopTimer.
// These two must not call any function of this header.
class RasUserServices {
public:
    // Starts the timer of a request, which usually runs for request.timeout seconds. When it expires, the owner must
    // call ras_timer_expired with request.cookie. The owner may choose another time, and may increase
    // request.retriesLeft.
    virtual void startTimer(RasOpenRequest& request) = 0;
    // Stops the timer of this request. Several requests may be open at the same time: an owner with a single timer must
    // ignore the call when the timer runs for another cookie.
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

// Makes a message, and opens a request if the message wants an answer. The caller then fills in `result.request`.
//
// - sequenceNumber: chosen by the caller, and not 0. The message has it already. To cancel a request: its number.
// - user: the owner, which must live longer than the request. An older request of the same owner and kind is not sent
//   again, but its answer is still recognised for a while, at most until the new request ends.
StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result);

// Makes the octets of a message. If this is an open request that is sent for the first time, its timer is started. The
// timeout of a keep-alive is the `timeToLive` in the message, if it has one.
StackStatus ras_build_message(RasContext& context, const h225::RasMessage& message, std::vector<std::uint8_t>& encoded);

// Reads a received message. It does not look for its request.
StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, h225::RasMessage& message);

// Finds the request to which a received message is the answer. `result.flags` says what the message is:
//
// - rasIndication and rasRelease: the answer to an open request, which has ended;
// - rasIndication alone: a request of the server, or a nonStandardMessage; or "request in progress" for an open
//   request, which from now on may be sent two more times;
// - 0: an answer to no open request, to be ignored.
StackStatus ras_proc_message(RasContext& context, const h225::RasMessage& message, RasResult& result);

// Opens a request again with the attempts that it had left, and starts its timer anew. Call it when the answer cannot
// be used: it may be forged. Fails when this request was not answered, or when newer ones have replaced it.
StackStatus ras_refuse_answer(RasContext& context, std::uint16_t sequenceNumber);

// Call it when the timer with this cookie has expired. With the flag rasSend the owner must build and send
// `result.request` again; its timer runs already. With rasRelease the request has ended without an answer. It fails
// when no request waits for this timer any more.
StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result);

// Stops the timers of all open requests, and forgets the requests. Answers how many there were.
std::size_t ras_release_requests(RasContext& context);
