// The end of a registration: the user logs off, or the call server unregisters the phone and says what it is to do
// then.
//
// URQ is the request to end it, from either side, and UCF its confirmation.
#pragma once

#include <atomic>
#include <optional>

#include "core/timers/scheduler.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/transport/rasTransactions.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Unregistration {
public:
    explicit Unregistration(RasEndpoint& ras);

    // --- The phone ends it ---
    void sendURQ();  // sends the request; from now on the phone counts as unregistered
    // Calls sendURQ() if a server may still have the phone registered, even if the connection to that server is lost.
    void unregisterWithGK();
    // After the confirmation, or a refusal: closes the connection, and restarts the phone if it is to change its VLAN.
    void processUCF();

    // To log a user off, call beginLogOff() under the lock `libUserServices`. Release the lock, and wait until
    // awaitsUCF() is false, but only for some seconds. Then call finishLogOff() under the lock.
    void beginLogOff();
    bool awaitsUCF() const { return m_awaitsUCF; }  // the server has not answered yet; any task may ask
    // asksForLogin: forgets the stored user, and shows the login screen. False: the caller must then log the next user
    // in, or restart the phone.
    void finishLogOff(bool asksForLogin);

    // --- The server ends it ---
    bool isForThisPhone(const h225::UnregistrationRequest& request) const;  // also true if the request names no phone
    void processURQ(const h225::UnregistrationRequest& request);  // confirms it, and obeys after the present call

    // A request without proof may come from anybody on the network. Give such a request to verify(): the phone obeys
    // only if its server then refuses a keep-alive.
    bool isAuthenticated(const h225::UnregistrationRequest& request, RasTransactions::Origin origin) const;
    void verify(const h225::UnregistrationRequest& request);
    void onStillRegistered() { m_doubted.reset(); }  // the server has confirmed the keep-alive
    // Call it when the server has refused a keep-alive: obeys the request that was being verified. False: there was
    // none, so the refusal means something else.
    bool executeVerifiedRequest();

    enum class Action {
        REREGISTER,             // registers again, first with the primary server
        REGISTER_WITH_CURRENT,  // registers again with the same server
        WAIT_IN_BACKGROUND,     // another phone has the extension: tries again later, but a guest gives the phone back
        LOG_OUT,                // a guest or the user of a USB drive gives the phone back; others see the login screen
        RESTART,                // restarts the phone
    };
    // What the server wants the phone to do after its registration has ended.
    struct Order {
        RasFailure reason = RAS_UNKNOWN_REASON;
        Action action = Action::REREGISTER;
        // The server's number for the reason, for Notices::DisplayURQreason. None: the server wants none shown.
        std::optional<int> codeToShow = {};
        bool hangsUp = false;         // the phone goes on hook first
        bool forgetsSession = false;  // the phone deletes the saved keys of the last key exchange
    };

private:
    void queryServer();
    void executeAfterCall(const Order& order);
    void execute(Action action);
    void logUserOut();

    RasEndpoint& m_ras;
    std::atomic<bool> m_awaitsUCF{false};
    std::optional<h225::UnregistrationRequest> m_doubted;  // the server is being asked whether it has sent this request
    std::optional<h225::UnregistrationRequest> m_nextDoubted;  // has come meanwhile: the server is asked about it next
    Scheduler::Timer m_pauseBetweenQuestions;
};
