// The end of a registration: the user logs off, or the call server sends the phone away and says what it is to do.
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

    // --- By the phone ---
    void sendURQ();
    void unregisterWithGK();
    void processUCF();

    // Between these two, whoever logs off waits without the lock.
    void beginLogOff();
    bool awaitsUCF() const { return m_awaitsUCF; }  // any task may ask
    void finishLogOff(bool asksForLogin);

    // --- By the server ---
    bool isForThisPhone(const h225::UnregistrationRequest& request) const;  // also one that names no endpoint
    void processURQ(const h225::UnregistrationRequest& request);

    // Anybody can send one that proves nothing. Only if the server refuses the phone's keep-alive is it meant.
    bool isProven(const h225::UnregistrationRequest& request, RasTransactions::Origin origin) const;
    void verify(const h225::UnregistrationRequest& request);
    void onStillRegistered() { m_doubted.reset(); }
    bool isVerifiedByRejection();  // then it is being obeyed

    enum class Action { REREGISTER, REGISTER_WITH_CURRENT, WAIT_IN_BACKGROUND, LOG_OUT, RESTART };
    struct Order {
        RasFailure reason = RAS_UNKNOWN_REASON;
        Action action = Action::REREGISTER;
        std::optional<int> codeToShow = {};
        bool hangsUp = false;
        bool forgetsSession = false;
    };

private:
    void askServer();
    void obeyAfterTheCall(const Order& order);
    void carryOut(Action action);
    void logUserOut();

    RasEndpoint& m_ras;
    std::atomic<bool> m_awaitsUCF{false};
    std::optional<h225::UnregistrationRequest> m_doubted;      // the server is being asked
    std::optional<h225::UnregistrationRequest> m_nextDoubted;  // has come meanwhile
    Agenda::Timer m_pauseBetweenQuestions;
};
