// Registration proper, the second step: the phone registers with the server that has confirmed the discovery.
#pragma once

#include "manager/ras/failover/rejections.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Registration {
public:
    explicit Registration(RasEndpoint& ras) : m_ras(ras) {}

    void sendRRQ();  // sends the request
    // The server accepts the request, not a keep-alive. Registers the phone, unless the confirmation is useless.
    void processRCF(const h225::RegistrationConfirm& confirm);
    // The server refuses the request, or a keep-alive. The reason decides what the phone does next (rejections.h). For
    // a keep-alive to a server with "TTS" (channelRecovery.h), ChannelRecovery mostly decides.
    void processRRJ(const h225::RegistrationReject& reject);

    // Ends the attempt or the registration, and lets failover decide where the phone tries next: perhaps at the same
    // server. If the server has refused the phone, the user first sees why for half a minute, but not during a call,
    // and not if the screen says so already.
    void registrationFailed(const Rejection& rejection);
    // Lets failover decide where the phone tries next, but only after five seconds. The pause spares a server that all
    // phones of a site may be asking.
    void moveOnLater(const Rejection& rejection);

private:
    bool applyServer(const h225::RegistrationConfirm& confirm);
    bool processRCFNsd(const nsd::LoginAccepted& accepted);
    void logIn(const nsd::LoginAccepted& accepted);
    void registrationDone();
    void awaitSignalling();  // opens the signalling connection, unless it is open or the server will open it

    void showUnlessInCall(const Rejection& rejection);
    // sameModule: the answer comes from the server with which the phone is registered.
    void onKeepAliveRejectedWithTts(const Rejection& rejection, bool sameModule);
    void onRejected(const Rejection& rejection);

    RasEndpoint& m_ras;
};
