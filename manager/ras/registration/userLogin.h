// Under whose name the phone registers, and when: at the start, when somebody logs in, when nobody has for a minute,
// and again and again while the extension is in use elsewhere or no server can be believed.
#pragma once

#include <atomic>
#include <chrono>
#include <string>

#include "core/timers/agenda.h"
#include "manager/ras/registration/clientInfo.h"
#include "manager/ras/registration/rasFailure.h"

struct RasEndpoint;

class UserLogin {
public:
    explicit UserLogin(RasEndpoint& ras);

    void start();
    void logIn(const std::string& extension, const std::string& password);
    void takeStoredExtensionOver();

    // Tells the applications who is logged in. True when the caller is to await PhoneApplications::awaitLoginHandled.
    [[nodiscard]] bool SetTerminalService(TerminalService service);
    void onRegistered();

    // --- The user's turn ---
    void askForLogin();        // with a time after which the phone registers unnamed, if it may
    void restartLoginTimer();  // from any task
    enum class Refusal { OF_THE_SERVER, OF_ANYBODY };
    void onWrongPassword(Refusal refusal);
    void onNoServerKnowsTheUser();
    bool maySilentServerKnowUser() const;  // whom another one has refused
    bool outlivesDoubtfulRefusals() const;
    std::atomic<bool> passwordError{false};

    // --- Behind a screen that says why the phone is not logged in ---
    void onExtensionInUse(RasFailure reason);  // the server refuses the phone for it
    void onLoggedInElsewhere();
    bool giveWay();  // true when somebody else is to come first
    void tryAgainIn(Agenda::Clock::duration pause);
    bool waitsInBackground() const { return m_inBackground; }
    void endBackgroundWait();
    void setPRTimer(std::chrono::seconds period) { m_period = period; }

private:
    void registerAs(const std::string& extension, const std::string& password);
    void takeOverLastLogin();
    bool hasWorkedBefore() const;
    void onRefused(RasFailure reason, Refusal refusal);
    void startLoginTime();
    void onLoginTimer();
    void setLoggedInElsewhere(bool isElsewhere);
    void waitForExtension(std::chrono::seconds pause);

    RasEndpoint& m_ras;
    Agenda::Clock::time_point m_begun{};  // with this user
    Agenda::Timer m_loginTimer;
    std::atomic<Agenda::Clock::time_point> m_lastKey{};
    bool m_isDoubted = false;  // the last refusal, of which the user has been told
    Agenda::Timer m_backgroundTimer;
    bool m_inBackground = false;
    Agenda::Clock::time_point m_inUseSince{};
    Agenda::Clock::time_point m_askedSince{};
    bool m_lastUserMayReturn = false;
    std::chrono::seconds m_period{0};
};
