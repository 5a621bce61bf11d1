// The end of a registration: the user logs off, or the call server unregisters the phone and says what it is to do
// then.
//
// URQ is the request to end it, from either side, and UCF its confirmation.
#pragma once

#include <atomic>
#include <optional>

#include "core/timers/agenda.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/transport/rasTransactions.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Unregistration {
public:
    explicit Unregistration(RasEndpoint& ras);

    // --- The phone ends it ---
    void sendURQ();
    void unregisterWithGK();  // sends it only if a server still knows the phone, even if the connection to it is lost
    void processUCF();

    // Logging a user off takes both calls. Between them the caller waits until awaitsUCF() is false, for some seconds
    // at most, and does not hold the lock meanwhile.
    void beginLogOff();
    bool awaitsUCF() const { return m_awaitsUCF; }  // any task may ask
    void finishLogOff(bool asksForLogin);           // asksForLogin: shows the login screen, and forgets the user

    // --- The server ends it ---
    bool isForThisPhone(const h225::UnregistrationRequest& request) const;  // also true if the request names no phone
    void processURQ(const h225::UnregistrationRequest& request);            // carries it out after the present call

    // A request without proof may come from anybody on the network. The phone then sends its server a keep-alive. Only
    // if the server refuses the keep-alive, the phone carries the request out.
    bool isProven(const h225::UnregistrationRequest& request, RasTransactions::Origin origin) const;
    void verify(const h225::UnregistrationRequest& request);
    void onStillRegistered() { m_doubted.reset(); }  // the server has confirmed the keep-alive
    bool obeyVerifiedRequest();  // the server has refused the keep-alive; false when no request was being verified

    enum class Action { REREGISTER, REGISTER_WITH_CURRENT, WAIT_IN_BACKGROUND, LOG_OUT, RESTART };
    // What the server wants.
    struct Order {
        RasFailure reason = RAS_UNKNOWN_REASON;
        Action action = Action::REREGISTER;
        std::optional<int> codeToShow = {};  // the server's number for the reason, for Notices::DisplayURQreason
        bool hangsUp = false;                // the phone goes on hook first
        bool forgetsSession = false;         // the phone deletes the saved keys of the last key exchange
    };

private:
    void askServer();
    void obeyAfterTheCall(const Order& order);
    void carryOut(Action action);
    void logUserOut();

    RasEndpoint& m_ras;
    std::atomic<bool> m_awaitsUCF{false};
    std::optional<h225::UnregistrationRequest> m_doubted;      // the server is being asked whether it has sent this one
    std::optional<h225::UnregistrationRequest> m_nextDoubted;  // has come meanwhile: the server is asked about it next
    Agenda::Timer m_pauseBetweenQuestions;
};
