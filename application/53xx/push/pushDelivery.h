// Brings a push that was accepted to its end: the content is fetched and shown, played or followed.
#pragma once

#include "application/53xx/push/pushContent.h"
#include "application/53xx/push/pushPort.h"
#include "application/53xx/push/pushRequest.h"

class PushDelivery {
public:
    void websSendMessage(PushPort& port, const PushRequest& push);

    // A push may have the phone subscribe once a minute.
    bool subscribedLately() const { return !m_mayNotSubscribe.passed(); }

private:
    void follow(PushPort& port, const SubscribeContent& content);

    Deadline m_mayNotSubscribe = NO_WAIT;
};
