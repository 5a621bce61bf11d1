// The second step: the phone registers with the server that has confirmed, and is accepted or rejected.
#pragma once

#include "manager/ras/failover/rejections.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Registration {
public:
    explicit Registration(RasEndpoint& ras) : m_ras(ras) {}

    void sendRRQ();
    void processRCF(const h225::RegistrationConfirm& confirm);
    void processRRJ(const h225::RegistrationReject& reject);  // also of a keep-alive

    // Ends the attempt, shows the user why for a while, and lets failover decide.
    void registrationFailed(const Rejection& rejection);
    void moveOnLater(const Rejection& rejection);  // all phones of a site may ask such a server

private:
    bool takeServer(const h225::RegistrationConfirm& confirm);
    bool processRCFNsd(const nsd::LoginAccepted& accepted);
    void logIn(const nsd::LoginAccepted& accepted);
    void registrationDone();
    void awaitSignalling();

    void showUnlessInCall(const Rejection& rejection);
    void onKeepAliveRejectedWithTts(const Rejection& rejection, bool sameModule);
    void onRejected(const Rejection& rejection);

    RasEndpoint& m_ras;
};
