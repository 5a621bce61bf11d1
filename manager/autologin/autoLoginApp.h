// Executes the commands of the computer that is plugged into the phone. When that computer is unplugged, locks the
// phone or logs the user off, depending on the settings.
#pragma once

#include <functional>

#include "core/messages/to/signOn.h"
#include "manager/autologin/signOnMessages.h"

// Only for the task "tAutoLoginReceive". Some calls block for seconds, since they dial feature codes.
class AutoLoginApp {
public:
    // `respond` sends a response to the computer.
    explicit AutoLoginApp(std::function<void(SignOnResponse)> respond) : m_respond(std::move(respond)) {}

    // Clears the previous session with a computer, but logs nobody off. Call when a computer has connected, and has
    // proved that it is plugged into the phone.
    void beginSession();
    // Executes a command. Until the computer's user is logged in, rejects everything except a login. Rejects every
    // command while another one is in progress. During a call, defers a change of the user to RunCmds(), and drops a
    // feature code.
    //
    // The response is sent by this function or by UpdateCmdStatus(). A feature code gets a response only if it is
    // rejected.
    void verifyAndRun(const SignOnCommand& command);
    bool hasQueuedCommand() const { return m_queued.has_value(); }
    void RunCmds();  // executes the deferred command, if the call has ended
    // Handles an event of the phone. Notifies the computer when the phone is locked, unlocked or logged off. The result
    // of a login is sent only if the computer has requested the login.
    void UpdateCmdStatus(SignOnEvent event);
    // Call when the computer was unplugged. Does nothing unless the computer's user is logged in. Blocks until the end
    // of a call, indefinitely if necessary. Then SSO_DISCONNECT_ACTION decides: dials the codes in SSO_DISCONNECT_FACS
    // and logs the user off, locks the phone (but not if SSO_LOCK_SYNC is 0), or does nothing.
    void HandlePCLinkDown();

private:
    // The state of the computer's user.
    enum class State { signedOff, signedOn, loggingIn, loggingOut };

    void handleDuringCall(const SignOnCommand& command);
    void logIn(const Credentials& credentials);
    void logOut();
    void setLocked(bool locked);

    const std::function<void(SignOnResponse)> m_respond;
    State m_state = State::signedOff;
    std::string m_extension;  // of the user that the computer has logged in
    std::optional<SignOnCommand> m_queued;
};
