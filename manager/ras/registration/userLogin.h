// Under whose name the phone registers, and when: at the start, when somebody logs in, when nobody has for a minute,
// and again and again while the extension is in use elsewhere or no server can be believed.
#pragma once

#include <atomic>
#include <chrono>
#include <optional>

#include "core/timers/agenda.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/registration/clientInfo.h"
#include "manager/ras/registration/rasFailure.h"

struct RasEndpoint;

class UserLogin {
public:
    explicit UserLogin(RasEndpoint& ras);

    void start();
    void logIn(const NextUser& user);
    void takeExtensionOver();  // from another phone

    // Tells the applications who is logged in. True when the caller is to await PhoneApplications::awaitLoginHandled.
    [[nodiscard]] bool SetTerminalService(TerminalService service);
    void onRegistered();

    // --- The user's turn ---
    void askForLogin();
    void restartLoginTimer();  // from any task
    enum class Refusal { OF_THE_PASSWORD, OF_THE_SERVER, OF_ANYBODY };
    void onWrongPassword(Refusal refusal);
    void onWrongSetType();
    bool onNoServerKnowsTheUser();         // true when that costs him his login
    bool maySilentServerKnowUser() const;  // whom another one has refused

    // --- Behind a screen that says why the phone is not logged in ---
    void onExtensionInUse();  // the server refuses the phone for it
    void onLoggedInElsewhere();
    void onCertificateRefused(bool clockIsDoubtful);
    void sayWhyAllRefuse(RasFailure reason);  // while they are asked on
    bool giveWay();                           // true when somebody else is to come first
    bool waitsInBackground() const { return m_reason.has_value(); }
    bool hasSaid(RasFailure reason) const { return m_reason == reason; }
    void endBackgroundWait();
    void setPRTimer(std::chrono::seconds period) { m_period = period; }

private:
    NextUser userAtStart();
    static std::optional<ChangeBy> whyLastUserLeaves(const NextUser& last, bool driveIsThere);
    void registerAs(const NextUser& user);
    void setUser(const NextUser& user);
    bool hasWorkedBefore() const;
    bool outlives(Refusal refusal);
    bool onRefused(RasFailure reason, Refusal refusal);
    void letUserTryAgain(RasFailure reason);
    void awaitUser();
    void onLoginTimer();
    void setLoggedInElsewhere(bool isElsewhere);
    void awaitExtension(std::chrono::seconds pause);
    void tryAgainIn(std::chrono::seconds pause, RasFailure reason);
    void sayWhy(RasFailure reason);

    RasEndpoint& m_ras;
    Agenda::Clock::time_point m_begun{};  // with this user
    Agenda::Timer m_timer;                // until somebody else has his turn, or the phone asks its servers again
    std::optional<RasFailure> m_reason;   // why it asks them again, as the screen says
    int m_refusedPasswords = 0;           // these two since this login has last worked
    int m_otherRefusals = 0;
    std::atomic<Agenda::Clock::time_point> m_lastKey{};
    Agenda::Clock::time_point m_inUseSince{};
    Agenda::Clock::time_point m_askedSince{};
    bool m_lastUserMayReturn = false;
    std::chrono::seconds m_period{0};
};
