// The second step of a registration: the phone registers with the server that has confirmed the discovery.
#pragma once

#include "manager/ras/failover/rejections.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Registration {
public:
    explicit Registration(RasEndpoint& ras) : m_ras(ras) {}

    void sendRRQ();
    // The server has accepted the request. Completes the registration if the confirmation is valid. Keep-alives have
    // their own function, KeepAlive::processRCF().
    void processRCF(const h225::RegistrationConfirm& confirm);
    // The server has refused the request or a keep-alive. What the phone does next depends on the reason
    // (rejections.h). For a keep-alive to a server with "TTS", ChannelRecovery usually decides.
    void processRRJ(const h225::RegistrationReject& reject);

    // Ends the attempt or the registration, and lets Failover select the next server, which may be the same one. If the
    // server has refused the phone, first shows the reason for half a minute, unless there is a call or the screen
    // already shows it.
    void registrationFailed(const Rejection& rejection);
    // Lets Failover select the next server after five seconds. The pause protects a server that all phones of a site
    // may be asking.
    void tryNextServerLater(const Rejection& rejection);

private:
    bool applyServer(const h225::RegistrationConfirm& confirm);
    bool processRCFNsd(const nsd::LoginAccepted& accepted);
    void logIn(const nsd::LoginAccepted& accepted);
    void registrationDone();
    void awaitSignalling();  // opens the signalling connection, unless it is open or the server will open it

    void showUnlessInCall(const Rejection& rejection);
    // sameServer: the answer is from the server with which the phone is registered.
    void onKeepAliveRejectedWithTts(const Rejection& rejection, bool sameServer);
    void onRejected(const Rejection& rejection);

    RasEndpoint& m_ras;
};
