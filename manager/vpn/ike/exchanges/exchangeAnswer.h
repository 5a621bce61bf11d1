// An exchange takes a message and answers with the next one, until it is done or has failed. Repeats, encryption and
// time-outs are not its business.
#pragma once

#include "manager/vpn/ike/ikeOwner.h"
#include "manager/vpn/ike/message/isakmpMessage.h"

struct ExchangeAnswer {
    enum class Progress {
        goesOn,
        done,
        ignored,  // the message says nothing to this exchange, which goes on waiting
        failed,
    };
    Progress progress = Progress::goesOn;
    Payloads reply;                              // empty: nothing is sent
    bool inClear = false;                        // although there are keys
    Phase1Result reason = Phase1Result::failed;  // of a failure
    std::optional<NotifyPayload> complaint;      // goes to the gateway in a message of its own

    // What has come of it besides.
    std::optional<IpsecSaPair> sas;        // to be installed before the reply leaves
    std::optional<XauthRequest> question;  // for the user; the exchange waits for the answer
    std::optional<bool> xauthPassed;
    std::vector<NotifyPayload> notices;  // that came along
};

class IkeExchange {
public:
    IkeExchange() = default;
    virtual ~IkeExchange() = default;
    IkeExchange(const IkeExchange&) = delete;
    IkeExchange& operator=(const IkeExchange&) = delete;

    virtual std::optional<Payloads> begin() = 0;  // the first message. None: the phone cannot make it
    virtual ExchangeAnswer take(const IsakmpBody& message) = 0;
};

inline ExchangeAnswer ignoredMessage() {
    return {.progress = ExchangeAnswer::Progress::ignored};
}
inline ExchangeAnswer failedExchange(Phase1Result reason = Phase1Result::failed,
                                     std::optional<NotifyPayload> complaint = std::nullopt) {
    return {.progress = ExchangeAnswer::Progress::failed, .reason = reason, .complaint = std::move(complaint)};
}
