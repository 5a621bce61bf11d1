// Carries out a push that the phone has accepted: fetches its content, and has it shown or played. A push of the type
// "subscribe" makes the phone tell one or all of its servers again where it is.
#pragma once

#include "application/53xx/push/pushContent.h"
#include "application/53xx/push/pushPort.h"
#include "application/53xx/push/pushRequest.h"

class PushDelivery {
public:
    // Carries the push out. Drops it if no valid content comes (which is logged), the user has left, or the phone has
    // become too busy for it. Waits up to 25 seconds for the content, but not for a page: the browser fetches that.
    // `port`: the one by which the push has come.
    void websSendMessage(PushPort& port, const PushRequest& push);

    // True: a push has made the phone subscribe within the last minute, so another such push must be refused.
    bool subscribedLately() const { return !m_mayNotSubscribe.passed(); }

private:
    void subscribeAgain(PushPort& port, const SubscribeContent& content);

    Deadline m_mayNotSubscribe = NO_WAIT;
};
