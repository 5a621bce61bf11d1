// Decides which user the phone registers, and when: at startup, and when somebody logs in. Tries again later if another
// phone has the extension, or if the servers refuse the user or have no valid certificate.
#pragma once

#include <atomic>
#include <chrono>
#include <optional>

#include "core/timers/scheduler.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/registration/clientInfo.h"
#include "manager/ras/registration/rasFailure.h"

struct RasEndpoint;

class UserLogin {
public:
    explicit UserLogin(RasEndpoint& ras);

    // Call once, at startup. Registers the user of a USB drive, or the last user. If another phone had taken that
    // user's extension over, lets that phone register first. Shows the login screen if there is no user.
    void start();
    void logIn(const NextUser& user);  // registers this user. If the phone is registered, log its user off first
    void takeOverExtension();          // registers the current user, even if another phone has the extension

    // Stores the service that the server grants. Unless it is NONE, calls PhoneApplications::announceLogin(), which may
    // block. If this returns true, the caller must call awaitLoginHandled() next, if possible without the lock.
    [[nodiscard]] bool SetTerminalService(TerminalService service);
    void onRegistered();  // the server has accepted the user: resets the counts of refusals

    // --- Prompting for a login, and handling refusals ---
    // Shows the login screen. It has a timeout if the phone may work without a user, or if a guest or the user of a
    // drive had it: after a minute without a key or a call, LoginDialogue::onLoginTimeout() decides who has the phone.
    void promptForLogin();
    void restartLoginTimer();  // the user has pressed a key: restarts the timeout. Thread-safe

    // If the refused login was the last login to succeed, the phone keeps it and tries again, up to a limit. There is
    // no limit during a call.
    enum class Refusal {
        WRONG_PASSWORD,  // up to two of these
        BY_THE_SERVER,   // for another reason: up to five
        // Anybody could have sent the refusal in the server's name. It is treated as BY_THE_SERVER, but without a limit
        // if the settings require authentication.
        UNAUTHENTICATED,
    };
    // Each of these ends the login, or schedules the next attempt in the background.
    void onWrongPassword(Refusal refusal);  // WRONG_PASSWORD or UNAUTHENTICATED
    void onWrongSetType();                  // the extension is for another model of phone; the stored login stays
    bool onNoServerKnowsTheUser();          // returns true if this has ended the user's login
    // Call when some servers refuse the user and the others do not answer. If it returns true, keep asking the servers,
    // otherwise call onNoServerKnowsTheUser().
    bool maySilentServerKnowUser() const;

    // --- Trying again in the background, while a screen says why the phone is not logged in ---
    // The server refuses the phone because another one has the extension. If a guest or the user of a drive is only now
    // logging in, the phone shows the reason, and does not try again automatically.
    void onExtensionInUse();
    void onLoggedInElsewhere();  // another phone has taken the extension over
    // No server has a certificate that the phone accepts. clockIsDoubtful: one was refused for its date. If the
    // screen already shows RAS_SECURITY_DENIAL, the phone then resets its clock, which may be wrong.
    void onCertificateRefused(bool clockIsDoubtful);
    // Shows this reason while the phone keeps asking the servers. Does nothing during a call, or if the screen already
    // shows a reason.
    void showWhyAllRefuse(RasFailure reason);
    // Call when a server has confirmed a discovery. If it returns true, do not register now: the phone tries again
    // later, since somebody is typing a login, or to let the other phone with this extension register first.
    bool yieldToOthers();
    // Returns true while the phone tries again and shows the reason. A wait that starts during a call shows none.
    bool showsReason() const { return m_reason.has_value(); }
    bool showsReason(RasFailure reason) const { return m_reason == reason; }
    // Cancels the next attempt in the background, and the timeout of the login screen. A registration in progress
    // continues. The screen with the reason stays until the caller removes or replaces it.
    void endBackgroundWait();
    // Sets the interval between attempts while another phone has the extension. It is 30 seconds as long as the server
    // may mean this phone's own previous registration.
    void setPRTimer(std::chrono::seconds interval) { m_retryInterval = interval; }

private:
    NextUser userAtStart();
    static std::optional<UserChangeReason> whyLastUserLeaves(const NextUser& last, bool driveIsThere);
    void registerAs(const NextUser& user);
    void setUser(const NextUser& user);
    bool hasWorkedBefore() const;
    bool tolerateRefusal(Refusal refusal);
    bool onRefused(RasFailure reason, Refusal refusal);
    void awaitNewLogin(RasFailure reason);
    void awaitUser();
    void onLoginTimer();
    void setLoggedInElsewhere(bool isElsewhere);
    void awaitExtension(std::chrono::seconds pause);
    void tryAgainIn(std::chrono::seconds pause, RasFailure reason);
    void showReasonOnce(RasFailure reason);

    RasEndpoint& m_ras;
    Scheduler::Clock::time_point m_firstAttempt{};  // to register this user
    Scheduler::Timer m_timer;                       // the timeout of the login screen, or before the next attempt
    std::optional<RasFailure> m_reason;             // shown to the user while the phone tries again in the background
    int m_refusedPasswords = 0;                     // since this user's login last worked
    int m_otherRefusals = 0;                        // for other reasons, since then
    std::atomic<Scheduler::Clock::time_point> m_lastKey{};
    Scheduler::Clock::time_point m_inUseSince{};   // when another phone was first found to have the extension
    Scheduler::Clock::time_point m_lastAttempt{};  // of a login in the background
    bool m_otherPhoneMayGoFirst = false;  // yieldToOthers() may still let the phone with the extension register
    std::chrono::seconds m_retryInterval{0};
};
