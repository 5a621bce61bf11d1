// Carries out the commands of the computer behind the phone. When that computer is unplugged, locks the phone or logs
// the user off, if the settings say so.
#pragma once

#include <functional>

#include "core/messages/to/signOn.h"
#include "manager/autologin/signOnMessages.h"

// Only for the task "tAutoLoginReceive". Some calls take seconds, since they dial feature codes.
class AutoLoginApp {
public:
    // `respond` sends an answer to the computer.
    explicit AutoLoginApp(std::function<void(SignOnResponse)> respond) : m_respond(std::move(respond)) {}

    // Forgets the former session with a computer, but logs nobody off. To be called when a computer has connected, and
    // proved that it is plugged into the phone.
    void beginSession();
    // Carries a command out. Until the computer's user is logged in, refuses all but a login. Refuses every command
    // while another one is not finished. During a call, leaves a change of the user to RunCmds(), and drops a feature
    // code.
    //
    // The computer gets its answer here or from UpdateCmdStatus(). A feature code is only answered if it is refused.
    void verifyAndRun(const SignOnCommand& command);
    bool hasQueuedCommand() const { return m_queued.has_value(); }
    void RunCmds();  // carries the queued command out, if the call has ended
    // Takes news of the phone. Tells the computer when the phone is locked, unlocked or logged off. Of logins, the
    // computer only hears how its own has ended.
    void UpdateCmdStatus(SignOnEvent event);
    // To be called when the computer was unplugged. Does nothing unless the computer's user is logged in. Waits for the
    // end of a call, however long. Then does as SSO_DISCONNECT_ACTION says: dials the codes in SSO_DISCONNECT_FACS and
    // logs the user off, locks the phone (but not with SSO_LOCK_SYNC 0), or does nothing.
    void HandlePCLinkDown();

private:
    // Of the user at the computer.
    enum class State { signedOff, signedOn, loggingIn, loggingOut };

    void handleDuringCall(const SignOnCommand& command);
    void logIn(const Credentials& credentials);
    void logOut();
    void setLocked(bool locked);

    const std::function<void(SignOnResponse)> m_respond;
    State m_state = State::signedOff;
    std::string m_extension;  // of the user whom the computer has logged in
    std::optional<SignOnCommand> m_queued;
};
