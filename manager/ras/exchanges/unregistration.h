// Ends a registration: the user logs off, or the call server unregisters the phone and orders what it does next.
//
// URQ is the request to end the registration, from either side, and UCF its confirmation.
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
    void sendURQ();  // sends the request; from now on the phone is treated as unregistered
    // Calls sendURQ() if the phone may still be registered with a server, even if the connection to it is lost.
    void unregisterWithGK();
    // Handles the confirmation, or a refusal: closes the connection, and restarts the phone if its VLAN must change.
    void processUCF();

    // To log a user off, call beginLogOff() under the lock `libUserServices`. Release the lock, and wait until
    // awaitsUCF() is false, but for a few seconds at most. Then call finishLogOff() under the lock.
    void beginLogOff();
    bool awaitsUCF() const { return m_awaitsUCF; }  // the server has not answered yet; thread-safe
    // promptForLogin: deletes the stored user, and shows the login screen. Otherwise the caller must log the next user
    // in, or restart the phone.
    void finishLogOff(bool promptForLogin);

    // --- The server ends it ---
    // Also returns true if the request has no identifier.
    bool isForThisPhone(const h225::UnregistrationRequest& request) const;
    void processURQ(const h225::UnregistrationRequest& request);  // confirms it, and executes it after the current call

    // Anybody on the network can send an unauthenticated request. Pass it to verify(): the phone executes it only if
    // its server then refuses a keep-alive.
    bool isAuthenticated(const h225::UnregistrationRequest& request, RasTransactions::Origin origin) const;
    void verify(const h225::UnregistrationRequest& request);
    void onStillRegistered() { m_unverifiedRequest.reset(); }  // the server has confirmed the keep-alive
    // Call when the server has refused a keep-alive: executes the request that is being verified. Returns false if
    // there is none, so the refusal has another reason.
    bool executeVerifiedRequest();

    enum class Action {
        REREGISTER,             // registers again, first with the primary server
        REGISTER_WITH_CURRENT,  // registers again with the same server
        WAIT_IN_BACKGROUND,     // another phone has the extension: tries again later, but a guest gives the phone back
        LOG_OUT,                // a guest or the user of a USB drive gives the phone back; others see the login screen
        RESTART,                // restarts the phone
    };
    // What the server orders the phone to do after its registration has ended.
    struct Order {
        RasFailure reason = RAS_UNKNOWN_REASON;
        Action action = Action::REREGISTER;
        // The server's number for the reason, for Notices::DisplayURQreason. std::nullopt if none should be shown.
        std::optional<int> codeToShow = {};
        bool hangsUp = false;         // the phone goes on hook first
        bool deletesSession = false;  // the phone deletes the saved keys of the last key exchange
    };

private:
    void queryServer();
    void executeAfterCall(const Order& order);
    void execute(Action action);
    void logUserOut();

    RasEndpoint& m_ras;
    std::atomic<bool> m_awaitsUCF{false};
    std::optional<h225::UnregistrationRequest> m_unverifiedRequest;      // the request that is being verified
    std::optional<h225::UnregistrationRequest> m_nextUnverifiedRequest;  // has arrived meanwhile, and is verified next
    Scheduler::Timer m_queryPause;
};
