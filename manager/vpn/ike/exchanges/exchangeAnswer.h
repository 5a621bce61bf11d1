// An IkeExchange knows the order and the content of the messages of one exchange, such as main mode. It takes the other
// end's message and returns an ExchangeAnswer with the next one. The Conversation (engine/conversation.h) encrypts,
// sends and repeats the messages.
#pragma once

#include "manager/vpn/ike/ikeOwner.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

struct ExchangeAnswer {
    enum class Progress {
        goesOn,   // another message of the other end must follow
        done,     // `reply` is the last message
        ignored,  // the message does not belong here; the exchange still waits for the right one
        failed,
    };
    Progress progress = Progress::goesOn;
    Payloads reply;                              // empty: nothing is sent
    bool inClear = false;                        // the reply must not be encrypted, although there are keys
    Phase1Result reason = Phase1Result::failed;  // with `failed`
    std::optional<NotifyPayload> complaint;      // is sent in a message of its own, whatever `progress` is

    // --- Results of the message ---
    std::optional<IpsecSaPair> sas;            // to be installed before the reply is sent
    std::optional<XauthRequest> xauthRequest;  // the gateway asks for name and password; the owner replies later
    std::optional<bool> xauthPassed;           // the gateway's verdict on name and password
    std::vector<NotifyPayload> notices;        // which the message also contained; empty if it was not encrypted
};

class IkeExchange {
public:
    IkeExchange() = default;
    virtual ~IkeExchange() = default;
    IkeExchange(const IkeExchange&) = delete;
    IkeExchange& operator=(const IkeExchange&) = delete;

    virtual std::optional<Payloads> begin() = 0;  // returns the first message; none: the phone cannot make it
    virtual ExchangeAnswer take(const IsakmpBody& message) = 0;  // handles a decrypted message of the other end
};

inline ExchangeAnswer ignoredMessage() {
    return {.progress = ExchangeAnswer::Progress::ignored};
}
inline ExchangeAnswer failedExchange(Phase1Result reason = Phase1Result::failed,
                                     std::optional<NotifyPayload> complaint = std::nullopt) {
    return {.progress = ExchangeAnswer::Progress::failed, .reason = reason, .complaint = std::move(complaint)};
}
