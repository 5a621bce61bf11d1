// The interface of the exchanges, such as main mode. An IkeExchange handles a decrypted message from the peer, and
// returns an ExchangeResult with the next message. The ExchangeRunner (engine/exchangeRunner.h) encrypts, sends and
// retransmits the messages.
#pragma once

#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

struct ExchangeResult {
    enum class Progress {
        continues,  // the exchange waits for another message from the peer
        done,       // the exchange is complete; `reply`, if any, is its last message
        ignored,    // the message is unexpected or not authentic; the exchange still waits for the right one
        failed,
    };
    Progress progress = Progress::continues;
    Payloads reply;        // may be empty
    bool inClear = false;  // with `continues`: the reply is not encrypted, although there are keys
    Phase1Result reason = Phase1Result::failed;  // with `failed`, in phase 1
    // Sent in an informational exchange. Exchanges set it only with `failed`.
    std::optional<NotifyPayload> errorNotify;

    std::optional<IpsecSaPair> sas;  // with `done`: to be installed before the reply is sent
    // With `continues`: the gateway requests name and password. The listener replies later.
    std::optional<XauthRequest> xauthRequest;
    std::optional<bool> xauthPassed;           // with `done`: the XAUTH status, if the gateway has sent it
    std::vector<NotifyPayload> notifications;  // from an encrypted message; set by the ExchangeRunner
};

class IkeExchange {
public:
    IkeExchange() = default;
    virtual ~IkeExchange() = default;
    IkeExchange(const IkeExchange&) = delete;
    IkeExchange& operator=(const IkeExchange&) = delete;

    // As the initiator: returns the first message, or std::nullopt if the phone cannot create it.
    virtual std::optional<Payloads> start() = 0;
    virtual ExchangeResult handle(const IsakmpBody& message) = 0;
};

inline ExchangeResult ignoredMessage() {
    return {.progress = ExchangeResult::Progress::ignored};
}
inline ExchangeResult failedExchange(Phase1Result reason = Phase1Result::failed,
                                     std::optional<NotifyPayload> errorNotify = std::nullopt) {
    return {.progress = ExchangeResult::Progress::failed, .reason = reason, .errorNotify = std::move(errorNotify)};
}
