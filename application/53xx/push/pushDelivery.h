// Executes a push that the phone has accepted: fetches its content, and has it shown or played. A push of the type
// "subscribe" renews the phone's subscription to one or all of its servers.
#pragma once

#include "application/53xx/push/pushContent.h"
#include "application/53xx/push/pushPort.h"
#include "application/53xx/push/pushRequest.h"

class PushDelivery {
public:
    // Executes the push. Discards it if there is no valid content (which is logged), the user has logged off, or the
    // user must not be disturbed any more. Blocks for up to 25 seconds to fetch the content, except for a page, which
    // the browser fetches. `port`: the one on which the push arrived.
    void websSendMessage(PushPort& port, const PushRequest& push);

    // Returns true if a push caused a subscription within the last minute: further ones must be rejected.
    bool subscribedRecently() const { return !m_rejectSubscribeUntil.passed(); }

private:
    void subscribeAgain(PushPort& port, const SubscribeContent& content);

    Deadline m_rejectSubscribeUntil = NO_WAIT;
};
