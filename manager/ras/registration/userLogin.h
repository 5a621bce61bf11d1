// Decides as which user the phone registers, and when: at its start, and when somebody logs in. It tries again later
// while another phone has the extension, and while the servers refuse the user or have no valid certificate.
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

    // Call it once, at the phone's start. Registers the user of a USB drive, or the last user. If another phone had
    // taken that user's extension, lets that phone register first. Without a user, shows the login screen.
    void start();
    void logIn(const NextUser& user);  // registers this user. If the phone is registered, first log its user off
    void takeOverExtension();          // registers the present user, whichever other phone has the extension

    // Takes what the server lets the phone do. Unless that is NONE, calls PhoneApplications::announceLogin(), which may
    // wait. True: the caller must call awaitLoginHandled() next, without the lock if possible.
    [[nodiscard]] bool SetTerminalService(TerminalService service);
    void onRegistered();  // the server has accepted the user: earlier refusals count no more

    // --- Asking for a login, and what a refusal means ---
    // Shows the login screen. If the phone may work without a user, or a guest or the user of a drive had it, the
    // screen has a time limit: after a minute without a key or a call, LoginDialogue::onLoginTimeout() decides who has
    // the phone.
    void promptForLogin();
    void restartLoginTimer();  // the user has pressed a key: the minute begins anew; any task may call

    // The last login that has worked survives some refusals, and the phone tries again. During a call it survives all.
    enum class Refusal {
        WRONG_PASSWORD,  // it survives two of these
        BY_THE_SERVER,   // for another reason: it survives five
        // Anybody could have sent it in the server's name. It counts as BY_THE_SERVER. But if the settings demand
        // proof, the last login that has worked survives any number.
        UNPROVEN,
    };
    // Each of these ends the login, or begins to wait for the next attempt in the background.
    void onWrongPassword(Refusal refusal);  // WRONG_PASSWORD or UNPROVEN
    void onWrongSetType();                  // the extension is for another model of phone; the stored login stays
    bool onNoServerKnowsTheUser();          // true when this has ended the user's login
    // Ask this when some servers refuse the user and the others do not answer. True: go on asking the servers. False:
    // call onNoServerKnowsTheUser().
    bool maySilentServerKnowUser() const;

    // --- Trying again in the background, behind a screen that says why the phone is not logged in ---
    // The server refuses the phone because another one has the extension. If a guest or the user of a drive is only
    // now logging in, the phone just says so, and does not try again by itself.
    void onExtensionInUse();
    void onLoggedInElsewhere();  // another phone has taken the extension over
    // No server has a certificate that the phone believes. clockIsDoubtful: one was refused only for its date. If the
    // screen already says RAS_SECURITY_DENIAL, the phone then forgets its time, which may be wrong.
    void onCertificateRefused(bool clockIsDoubtful);
    // Shows this reason while the phone goes on asking the servers. No effect during a call, or when the screen gives a
    // reason already.
    void showWhyAllRefuse(RasFailure reason);
    // Call it when a server has confirmed a discovery. True: do not register now. The phone tries again later, because
    // somebody is typing a login, or so that the other phone with this extension can register first.
    bool yieldToOthers();
    // True while the phone tries again behind a screen that says why. A wait that begins during a call shows no reason.
    bool showsReason() const { return m_reason.has_value(); }
    bool showsReason(RasFailure reason) const { return m_reason == reason; }  // the screen gives this reason
    // Cancels the next of these attempts, and the time limit of the login screen. A registration under way goes on. The
    // screen with the reason stays until the caller removes or replaces it.
    void endBackgroundWait();
    // The pause between two attempts while another phone has the extension. It is 30 seconds as long as the server may
    // mean this phone's own old registration.
    void setPRTimer(std::chrono::seconds period) { m_period = period; }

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
    Scheduler::Clock::time_point m_begun{};  // of the attempts to register this user
    Scheduler::Timer m_timer;                // ends the wait for a login, or the pause before the next attempt
    std::optional<RasFailure> m_reason;      // shown to the user while the phone tries again in the background
    int m_refusedPasswords = 0;              // since this user's login has last worked
    int m_otherRefusals = 0;                 // since then, too
    std::atomic<Scheduler::Clock::time_point> m_lastKey{};
    Scheduler::Clock::time_point m_inUseSince{};  // another phone has the extension
    Scheduler::Clock::time_point m_askedSince{};  // the present attempt in the background
    bool m_lastUserMayReturn = false;             // yieldToOthers() may still let the phone with the extension go first
    std::chrono::seconds m_period{0};
};
