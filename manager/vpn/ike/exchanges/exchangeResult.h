// An IkeExchange knows the order and the content of the messages of one exchange, such as main mode. It takes the other
// end's message and returns an ExchangeResult with the next one. The ExchangeRunner (engine/exchangeRunner.h) encrypts,
// sends and repeats the messages.
#pragma once

#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

struct ExchangeResult {
    enum class Progress {
        continues,  // another message of the other end must follow
        done,       // the exchange is complete; `reply`, if any, is its last message
        ignored,    // the message does not belong here; the exchange still waits for the right one
        failed,
    };
    Progress progress = Progress::continues;
    Payloads reply;        // empty: nothing is sent
    bool inClear = false;  // with `continues`: the reply is not encrypted, although there are keys
    Phase1Result reason = Phase1Result::failed;  // with `failed`, in phase 1
    std::optional<NotifyPayload> complaint;      // is sent in a message of its own. Exchanges set it only with `failed`

    // --- Results of the message ---
    std::optional<IpsecSaPair> sas;  // with `done`: to be installed before the reply is sent
    // With `continues`: the gateway asks for name and password. The listener replies later.
    std::optional<XauthRequest> xauthRequest;
    std::optional<bool> xauthPassed;     // with `done`: the gateway's verdict on name and password; none: it gave none
    std::vector<NotifyPayload> notices;  // ExchangeRunner puts the message's notifications here, if it was encrypted
};

class IkeExchange {
public:
    IkeExchange() = default;
    virtual ~IkeExchange() = default;
    IkeExchange(const IkeExchange&) = delete;
    IkeExchange& operator=(const IkeExchange&) = delete;

    // Makes the first message. Call it only if the phone begins the exchange. None: the phone cannot make it.
    virtual std::optional<Payloads> start() = 0;
    virtual ExchangeResult handle(const IsakmpBody& message) = 0;  // handles a decrypted message of the other end
};

inline ExchangeResult ignoredMessage() {
    return {.progress = ExchangeResult::Progress::ignored};
}
inline ExchangeResult failedExchange(Phase1Result reason = Phase1Result::failed,
                                     std::optional<NotifyPayload> complaint = std::nullopt) {
    return {.progress = ExchangeResult::Progress::failed, .reason = reason, .complaint = std::move(complaint)};
}
