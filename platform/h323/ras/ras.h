// RAS requests, by which the phone registers with a call server. These functions match answers to requests, and handle
// timeouts and retries. Thread-safe.
//
// 1. ras_user_request opens a request, and returns the message for the caller to fill in.
// 2. ras_build_message encodes the message, and starts a timer. The caller sends it.
// 3. When an answer arrives, ras_proc_message finds its request and closes it. After "request in progress" the request
//    stays open: another answer will follow.
// 4. If the timer expires first, ras_timer_expired tells the caller to build and send the message again, or that the
//    request has failed after the last retry.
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

// The message that ras_user_request creates, or `cancel`.
enum class RasRequestCode {
    gatekeeperRequest = 32,
    registrationRequest = 35,
    unregistrationRequest = 38,
    unregistrationConfirm = 39,  // the answer to a server that unregisters the phone
    admissionRequest = 41,
    nonStandardMessage = 55,  // proprietary (nsd.h). Never retransmitted; the server answers with another one
    keepAlive = 63,           // a registrationRequest that the caller marks as a keep-alive
    cancel = 65,              // cancels the open request with this sequence number, if there is one
};

enum RasResultFlags : unsigned {
    rasSend = 1,        // the caller must build and send the request
    rasIndication = 2,  // `indication` is valid
    rasError = 4,       // never set: errors are returned as a StackStatus
    rasRelease = 8,     // the request is closed
};

// RasResult::indication is asn1::alternativeOf(message) for a received message, or one of these.
constexpr std::uint16_t rasRetransmit = 0x20;
constexpr std::uint16_t rasRetriesExhausted = 0x21;

struct RasResult {
    unsigned flags = 0;            // RasResultFlags
    std::uint16_t indication = 0;  // valid only with the flag rasIndication
    std::uint16_t sequenceNumber = 0;
    // The new message, or the request that was answered or has timed out. nullptr if there is none.
    std::shared_ptr<h225::RasMessage> request;
};

// A request that is waiting for its answer.
struct RasOpenRequest {
    std::uint32_t cookie = 0;       // identifies its timer
    std::uint16_t messageType = 0;  // asn1::alternativeOf(*message)
    std::uint16_t sequenceNumber = 0;
    unsigned timeout = 0;  // seconds until it is retransmitted
    int retriesLeft = 0;
    std::shared_ptr<h225::RasMessage> message;
};

// The retransmission timers, implemented by the user of this library. The functions of this header call startTimer and
// stopTimer, which must not call any function of this header.
class RasUserServices {
public:
    // Starts the timer of a request, usually for request.timeout seconds. When it expires, ras_timer_expired must be
    // called with request.cookie. The implementation may choose another timeout, and may increase request.retriesLeft.
    virtual void startTimer(RasOpenRequest& request) = 0;
    // Stops the timer of this request. Several requests may be open at the same time: an implementation with a single
    // timer must ignore the call if the timer is running for another cookie.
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
        opened,      // not sent yet
        waiting,     // sent, and its timer is running
        superseded,  // replaced by a newer request: not retransmitted, but may still be answered
        answered,    // kept in case the user refuses the answer
    };
    struct Entry {
        RasOpenRequest request;
        RasUserServices* user;
        State state;
    };

    Entry* findUnanswered(std::uint16_t messageType, std::uint16_t sequenceNumber);  // type 0 matches all
    void open(RasOpenRequest request, RasUserServices& user);
    static void enter(Entry& entry, State state);
    void finish(Entry& entry, bool answered);

    std::mutex m_mutex;
    std::vector<Entry> m_entries;
    std::uint32_t m_lastCookie = 0;
};

// Creates a message, and opens a request if the message expects an answer. The caller then fills in `result.request`,
// which already has the sequence number.
//
// - sequenceNumber: chosen by the caller, not 0. With `cancel`, the number of the request to cancel.
// - user: must outlive the request. An older request of the same user and type is no longer retransmitted, but its
//   answer is still recognised for a while, at most until the new request is closed.
StackStatus ras_user_request(RasContext& context, RasRequestCode code, std::uint16_t sequenceNumber,
                             RasUserServices& user, RasResult& result);

// Encodes a message. If it is an open request that is sent for the first time, starts its timer. The timeout of a
// keep-alive is the `timeToLive` in the message, if present.
StackStatus ras_build_message(RasContext& context, const h225::RasMessage& message, std::vector<std::uint8_t>& encoded);

// Decodes a received message, without matching it to a request.
StackStatus ras_parse_message(std::span<const std::uint8_t> encoded, h225::RasMessage& message);

// Matches a received message to the request that it answers. `result.flags` says what the message is:
//
// - rasIndication and rasRelease: the answer to an open request, which is now closed;
// - rasIndication alone: a request from the server, a nonStandardMessage, or "request in progress" for an open request,
//   which then has two retries left;
// - 0: an answer to no open request, which must be ignored.
StackStatus ras_proc_message(RasContext& context, const h225::RasMessage& message, RasResult& result);

// Reopens an answered request with its remaining retries, and restarts its timer. Call when the answer is not valid,
// since it may be forged. Fails if the request was not answered, or newer ones have replaced it.
StackStatus ras_refuse_answer(RasContext& context, std::uint16_t sequenceNumber);

// Call when the timer with this cookie has expired. With the flag rasSend, the caller must build and send
// `result.request` again; its timer is already running. With rasRelease, the request is closed without an answer. Fails
// if no request is waiting for this timer.
StackStatus ras_timer_expired(RasContext& context, std::uint32_t cookie, RasResult& result);

// Closes all open requests and stops their timers. Returns how many there were.
std::size_t ras_release_requests(RasContext& context);
